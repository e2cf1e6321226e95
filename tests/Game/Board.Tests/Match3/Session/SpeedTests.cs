/*
 * Switches the speed of the board through the time scale service, and checks the swap duration,
 * the saved choice and the effects that follow it. Services that share one save stand in for a
 * restart of the game.
 */
namespace Purlpaws.Tests.Match3;

public class SpeedTests : GameTest
{
    readonly SaveGameAssistant saves = new Node("Saves").Add<SaveGameAssistant>();

    [Fact]
    public void The_button_goes_through_all_speeds_and_the_choice_is_kept()
    {
        var service = new M3TimeScaleService(saves);
        Assert.Equal((0, 0.18f), (service.CurrentM3SettingIndex, Match3SettingsProxy.SwapDuration));

        service.SetNextM3Setting();
        // This is the figure shown to the player; the effects below run at 1.4 with the same
        // setting.
        Assert.Equal(1.5f, service.CurrentM3Data.digitScaleView);
        Assert.True(Match3SettingsProxy.SwapDuration < 0.18f);
        Assert.Equal(1, new M3TimeScaleService(saves).CurrentM3SettingIndex);

        service.SetNextM3Setting();
        Assert.Equal(0, service.CurrentM3SettingIndex);
        Assert.Empty(Log);
    }

    [Fact]
    public void A_saved_speed_that_is_gone_gives_way_to_the_usual_one()
    {
        // No setting has this id, so the service must fall back to index 0.
        saves.userProfile.persistedData.importantData.m3TimeScaleSettingsId = 17;
        Assert.Equal(0, new M3TimeScaleService(saves).CurrentM3SettingIndex);
    }

    [Fact]
    public void Figures_and_sparks_of_the_board_keep_up()
    {
        GameStart.RegisterPieces();
        var pillow = Templates.Create("SingleLayerJelly")!.GetBelow<Skeleton>()!;
        var burst = Templates.Create("fx-chip-destroy")!.GetBelow<Particles>()!;
        var service = new M3TimeScaleService(saves);
        new Node("Time Scale").Add<TimeScaleServiceInstaller>().TimeScaleService = service;
        GameLoop.Step(2);
        Assert.Equal((1, 1), (pillow.TimeScale, burst.SimulationSpeed));

        service.SetNextM3Setting();
        // Both pieces existed before the change and no frame is stepped in between, so the new
        // speed must reach running effects at once.
        Assert.Equal((1.4f, 1.4f), (pillow.TimeScale, burst.SimulationSpeed));
    }
}
