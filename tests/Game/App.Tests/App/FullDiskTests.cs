namespace Purlpaws.Tests.App;

/// <summary>The disk fills up while somebody plays.</summary>
public sealed class FullDiskTests : GameTest
{
    static StartTroublePopup? Notice => Nodes.First<StartTroublePopup>();

    [Fact]
    public void The_player_is_told_once_and_asked_at_the_end_until_all_is_written()
    {
        ExpectError("The save cannot be written");
        var stage = StartGame();
        stage.SkipToMap();
        // A folder in the place of the new file keeps out even a user who may do anything.
        string obstacle = Path.Combine(SaveFiles.Folder, SaveGameAssistant.SaveProgressKey + ".json.new");
        SaveFiles.Finish();
        Directory.CreateDirectory(obstacle);
        PlayerSave.Important.currentLevel = 33;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        Play(0.1);
        Assert.False(SaveFiles.Finish());

        StepUntil(static () => Notice != null, seconds: 5);
        Play(1);
        Tap(Notice!.MainButton);
        Play(10);
        Assert.Null(Notice);

        int questions = 0;
        ((SteppedDevice)Device.Services).Answer = _ =>
        {
            if (++questions == 2) Directory.Delete(obstacle);
            return false;
        };
        stage.Restart();
        Assert.Equal(2, questions);
        Assert.Equal(33, Stage.AwaitSave().importantData.currentLevel);
    }
}
