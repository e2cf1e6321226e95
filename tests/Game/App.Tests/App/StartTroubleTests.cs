/*
 * Breaks the start of the game at chosen points and checks that the player is told by a popup with
 * a reason. A test lets the start run until a certain service exists, spoils it there and waits
 * for the popup; the others feed in a broken configuration or a folder that cannot be written to.
 * Where the popup offers a button, the game has to go on after it.
 */
namespace Purlpaws.Tests.App;

/// <summary>No start ends in a silent wait.</summary>
public sealed class StartTroubleTests : GameTest
{
    static StartTroublePopup? Trouble => Nodes.First<StartTroublePopup>();

    [Fact]
    public void A_step_that_throws_is_told_and_the_player_can_start_again()
    {
        ExpectError("NullReferenceException");
        StartGame();
        StepUntil(Core.Exists<SaveGameAssistant>);
        // Done as soon as the save exists, so that a later step of the start trips over the
        // missing list.
        Core.Get<SaveGameAssistant>()!.userProfile.persistedData.questProgressData.activeQuestsGUIDs = null!;

        StepUntil(static () => Trouble != null, seconds: 12);
        Assert.Contains("Something broke", Trouble!.Reason.text);
        Play(1);
        Tap(Trouble.MainButton);
        AwaitScreen(SceneName.Game);
    }

    [Fact]
    public void A_wait_that_never_ends_is_told_too()
    {
        StartGame();
        StepUntil(Core.Exists<ProfileStart>);
        // Nothing throws here: the start just stops getting on, so only a limit on the waiting
        // time can reveal it.
        Core.Get<ProfileStart>()!.StopAllRoutines();

        StepUntil(static () => Trouble != null, seconds: 80);
        Assert.Contains("far too long", Trouble!.Reason.text);
    }

    [Fact]
    public void A_null_among_the_cases_of_the_configuration_costs_only_its_section()
    {
        ExpectError("section SplitData cannot be read");
        // The section is dropped as a whole, so the splits end up empty and not half read.
        Configuration.LoadFromJson("""
            { "Params": [], "SplitData": { "Splits": [{ "Name": "pets", "Cases": [null] }] } }
            """);
        Assert.Empty(SplitConfig.Splits);
    }

    [Fact]
    public void A_folder_that_takes_no_saves_is_named_at_once_and_the_game_can_be_played()
    {
        AllowError("The save cannot be written");
        var data = Directory.CreateTempSubdirectory("purlpaws-");
        // Files in the place of folders keep out even a user who may do anything.
        foreach (string folder in new[] { "saves", "backend" })
            File.WriteAllText(Path.Combine(data.FullName, folder), "");

        using (new Stage(data: data.FullName))
        {
            // The short limit shows that the folder is tested right away and not at the first
            // save.
            StepUntil(static () => Trouble != null, seconds: 2);
            Assert.Contains(data.FullName, Trouble!.Reason.text);
            Play(1);
            Tap(Trouble.MainButton);
            // After the button the game must reach the player's turn, even though nothing can be
            // saved.
            StepUntil(static () => IsPlayersTurn, seconds: 10);
            Assert.Null(Nodes.First<NetworkErrorPopup>());
        }
        data.Delete(recursive: true);
    }
}
