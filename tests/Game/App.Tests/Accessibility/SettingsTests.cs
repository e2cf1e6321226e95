/*
 * Sets the accessibility choices through the window's buttons or directly through the view model,
 * and checks what becomes of them: colour correction, shapes on chips and obstacles, and the
 * speech volume. ShownShapes reads the sprites of the active icons, which are compared with names
 * built from the colours. TapInTurn plays a second after each tap, so that the next button has
 * time to appear.
 */
using System.Text.Json;

namespace Purlpaws.Tests.Accessibility;

public class SettingsTests : GameTest
{
    static SpecialAbilitiesSettingsService Settings => AccessibilitySamples.Settings;

    static string[] ShownShapes => [.. Nodes.All<BaseIconInitializer>()
        .Where(symbol => symbol.IsActive).Select(symbol => $"{symbol._icon.Sprite}")];

    [Fact]
    public void Choices_hold_at_once_and_after_a_restart()
    {
        var stage = StartGame(level: "1");
        AwaitTurn();
        TapInTurn("Menu", "Accessibility");
        Assert.False(Nodes.First<SpecialAbilitiesSettingsWindow>()!.Company.Active);
        TapInTurn("OK");
        // Below this level the window's Company part was inactive, so the level is raised before
        // the window opens again.
        PlayerSave.Important.currentLevel = Core.Get<ISocialHubController>()!.RequiredLevelToEnter!.Value;
        // The second tap on Tritanopia must not switch it off: the correction is still 2 below.
        TapInTurn("Accessibility", "Tritanopia", "Tritanopia", "Shapes", "Hints", "Dogs", "Cats");
        Assert.Equal(2, ScreenEffect.Correction);
        Assert.Equal((false, true), (Settings.ShowCatsInSocialEvents, Settings.ShowDogsInSocialEvents));
        TapInTurn("OK", "Accessibility");
        // Back closes the window alone; the menu beneath it stays open.
        PressBack();
        Play(5);
        Assert.Null(Nodes.First<SpecialAbilitiesSettingsWindow>());
        Assert.Equal(ECurtainMenuStatus.Opened, CurtainMenuUI.Current!.MenuStatus);

        stage.Restart();
        AwaitTurn();
        Assert.Equal((false, 2), (Settings.IsHintsActivated, ScreenEffect.Correction));
        Assert.NotEmpty(ShownShapes);
    }

    [Fact]
    public void Every_coloured_chip_wears_its_own_shape_through_a_cascade()
    {
        StartGame(level: "3");
        AwaitTurn();
        Assert.Empty(ShownShapes);

        Settings.ViewModel.SetShapesEnabled(true);
        var move = Core.Get<SessionAssistant>()!.FindMoves()[0];
        Swipe(move.from, move.to);
        AwaitTurn();
        Play(1);
        var chips = Nodes.All<Chip>().Where(chip => chip is { IsActive: true, destroying: false });
        var shapes = chips.Select(chip => $"board/shapes/{chip.color}".ToLowerInvariant());
        // Both sides are sorted because only the counts matter: two chips of one colour need two
        // shapes.
        Assert.Equal(shapes.Order(), ShownShapes.Order());
    }

    [Fact]
    public void A_new_chips_shape_comes_into_sight_with_the_chip()
    {
        StartGame(level: "3");
        AwaitTurn();
        Settings.ViewModel.SetShapesEnabled(true);
        var move = Core.Get<SessionAssistant>()!.FindMoves()[0];
        Swipe(move.from, move.to);
        int cut = 0;
        for (int frame = 0; frame < 180; frame++)
        {
            GameLoop.Step();
            foreach (var symbol in Nodes.All<ChipIconInitializer>().Where(static it => it.IsActive))
            {
                var art = symbol._chip.animator!.skeleton;
                Assert.True(art.IsActive);
                if (art.Clip is not { } seen) continue;
                cut++;
                // Chip and icon have their own nodes, so both top edges are compared in world
                // coordinates. An icon without a clip counts as float.MaxValue and fails beside a
                // chip that is still cut.
                float? top = symbol._icon.Clip?.Transformed(symbol.Node.ToWorld).Top;
                Assert.Equal(seen.Transformed(art.Node.ToWorld).Top, top ?? float.MaxValue, 0.5f);
            }
        }
        // Without this the test would also pass if no chip were ever clipped.
        Assert.True(cut > 0);
    }

    [Fact]
    public void An_obstacle_changes_its_shape_with_its_colour()
    {
        StartGame(level: "cushions");
        AwaitTurn();
        Settings.ViewModel.SetShapesEnabled(true);
        Play(0.1);
        var cushion = Nodes.First<PinCushion>()!;
        string Shape() => $"{cushion.Node.GetBelow<BlockColorInitializer>()!._icon.Sprite}";

        Assert.Equal($"board/shapes/{cushion.color}".ToLowerInvariant(), Shape());
        cushion.color = ChipColor.Lemon;
        Assert.Equal("board/shapes/lemon", Shape());
    }

    [Fact]
    public void The_volume_stays_between_silent_and_full_and_an_old_save_is_not_silent()
    {
        StartGame().SkipToMap();
        float told = -1;
        Settings.OnTtsVolumeChanged += volume => told = volume;
        Settings.ViewModel.SetTtsVolume(1.5f).Forget();
        Play(1);

        // Listeners hear the value as it was given, 1.5, while the setting itself is capped at 1.
        Assert.Equal((1.5f, 1), (told, Settings.TtsVolume));
        // An empty object stands for a save without a volume, which must become 1 and not the
        // float default 0.
        Assert.Equal(1, JsonSerializer.Deserialize<SpecialAbilitiesSettingsState>("{}")!.TtsVolume);
    }

    static void TapInTurn(params string[] buttons)
    {
        foreach (string button in buttons)
        {
            Tap(button);
            Play(1);
        }
    }
}
