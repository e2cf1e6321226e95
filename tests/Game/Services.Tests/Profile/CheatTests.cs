/*
 * Presses the developer cheats of DebugPanel and checks what they do to the player's profile.
 * StartForDevelopers starts the game and adds the panel, Button finds a cheat by name and
 * category, and the tests click it and then read Profile or Document. The panel has to be in place
 * before Button can find anything.
 */
namespace Purlpaws.Tests.Profile;

public class CheatTests : ProfileTest
{
    static DebugPanel.ButtonInfo Button(string name, string category = "Progress") =>
        DebugPanel.GetDelegate(name, category)!;

    void StartForDevelopers()
    {
        Start(seconds: 0);
        new Node("Debug").Add(new DebugPanel());
        Play(1);
    }

    [Fact]
    public void Levels_can_be_skipped()
    {
        ExpectError("Subsystem not found Shell.SceneManager");
        StartForDevelopers();
        Core.Get<QuestDB>()!.Add(new Quest
        {
            guid = "letter", description = "a1_letter", questType = QuestType.Envelope,
            enableConditions = [new ConditionLevel { levelNumber = 9 }],
        });
        Button("Complete 5 more levels").Click();
        int reached = Profile.CurrentLevel;
        Assert.True(reached > 5);
        Assert.Equal(3, Profile.userProfile.GetStars(reached - 1));
        Assert.True(Document.questProgressData.FTUECompleted);

        // The first click left the level at 6 or more, so five more levels go past the 9 that the
        // quest's condition names.
        Button("Complete 5 more levels").Click();
        Assert.Contains("letter", Document.questProgressData.consumedQuestsGUIDs);
    }

    [Fact]
    public void Skipping_levels_ends_with_the_map()
    {
        ExpectError("Subsystem not found Shell.SceneManager");
        StartForDevelopers();
        int last = Core.Get<LevelDB>()!.LevelInfos.Max(static level => level.levelNumber);
        // Puts the player on last - 1, where five more levels would overshoot. With 100 as the
        // last, 99 + 5 would be 104, but the profile stops at 101.
        Profile.AddLevel(last - 1 - Profile.CurrentLevel);
        Button("Complete 5 more levels").Click();
        Assert.Equal(last + 1, Profile.CurrentLevel);
    }

    [Fact]
    public void A_profile_can_be_put_by_and_taken_back()
    {
        StartForDevelopers();
        Assert.False(Button("Restore Debug Profile").Interactable);
        Profile.AddLevel(3);
        Button("Save Debug Profile").Click();
        Profile.AddLevel(10);
        Button("Restore Debug Profile").Click();
        Play(3);
        Assert.Equal(4, Profile.CurrentLevel);
    }

    [Fact]
    public void Who_takes_a_profile_back_is_not_asked_which_one_they_mean()
    {
        StartForDevelopers();
        Profile.AddLevel(9);
        Button("Save Debug Profile").Click();
        Profile.AddLevel(10);
        // Sends level 20 (1 + 9 + 10) to the backend, so that it differs from the saved level 10
        // when that one is restored.
        SaveGameAssistant.SaveAll(forceUpload: true);
        Play(10);
        Button("Restore Debug Profile").Click();
        Play(20);
        Assert.Null(Question);
        Assert.Equal((10, 10), (Profile.CurrentLevel, LevelAtBackend()));
    }
}
