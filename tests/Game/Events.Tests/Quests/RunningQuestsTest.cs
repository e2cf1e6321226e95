using System.Diagnostics.CodeAnalysis;
using Purlpaws.QuestFormat;

namespace Purlpaws.Tests.Quests;

/// <summary>The whole game with its own quests, for a player who is past the first lessons.</summary>
public abstract class RunningQuestsTest : GameTest
{
    Stage? stage;

    protected static QuestManager Manager => Core.Get<QuestManager>()!;
    protected static QuestDB Database => Core.Get<QuestDB>()!;
    protected static TimeLimitedEventsController Timed => Core.Get<TimeLimitedEventsController>()!;
    protected static QuestProgressData Saved => Stage.AwaitSave().questProgressData;

    [MemberNotNull(nameof(stage))]
    protected void StartAt(int level)
    {
        stage = StartGame();
        stage.SkipToMap();
        Reach(level);
    }

    protected static void Reach(int level)
    {
        var profile = Core.Get<ProfileAssistant>()!;
        profile.AddLevel(level - profile.CurrentLevel);
        // The map has shown it; else the next start would lead to a garment that bars the way.
        profile.userProfile.persistedData.importantData.lastClickedLevel = level;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        if (level >= TimeLimitedEventsController.EventsActivationLevel) StepUntil(static () => Timed.IsInitialized);
    }

    protected void Restart(TimeSpan after = default, bool showsAchievements = false)
    {
        stage!.Restart(after);
        if (!showsAchievements) Stage.SkipAchievements();
        AwaitScreen(SceneName.Map);
        if (!Timed.FeatureLocked) StepUntil(static () => Timed.IsInitialized);
    }

    protected static string GuidOf(string name) => new Tables().GuidOf(name);

    protected static Quest Named(string label) => QuestStage.Named(label);

    protected static int Owned(string item) =>
        Core.Get<Inventory>()!.GetInventoryItemsByBaseGUID(GuidOf($"item/{item}")).Sum(static it => it.quantity);

    /// <summary>How much of an item the quest pays.</summary>
    protected static int GiftOf(Quest quest, string item = "coins") =>
        quest.GetItemRewards().Single(gift => gift.ItemGuid == GuidOf($"item/{item}")).Quantity;

    protected static void Advance(Quest quest, int to) => quest.SuccessConditions[0].currentProgress = to;

    /// <summary>The game's quests with a designer's changes, as a newer document.</summary>
    protected static void Publish(Action<List<Quest>> change)
    {
        var quests = QuestTables.Read(new Tables());
        change(quests);
        Database.LoadDocument(QuestDocument.Write(quests));
    }

    /// <summary>Changes what a quest asks for, until the next start brings the game's own count again.</summary>
    protected static void PublishCount(string label, int count)
    {
        // A player who has got to the dailies has been paid for a quest before.
        Manager.CollectItemReward(Named("envelope_pins"));
        Publish(quests =>
            quests.Single(quest => quest.name == $"quest/{label}").SuccessConditions[0].targetProgress = count);
    }

    protected static void WaitUntil(DateTime time)
    {
        MoveClock(time - UnbiasedTime.Now);
        Timed.ForceUpdate();
        GameLoop.Step(2);
    }
}
