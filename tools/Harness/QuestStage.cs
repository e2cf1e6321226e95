/*
 * Looks up quests and items by guids derived from their names, and puts quests and popups into a
 * wanted state. Open and Invite create an inactive popup and pass its setup task to Show, which
 * steps the game until that is done and only then shows it. StartSeason and EndSeason belong
 * together: the first installs a single event around the present, the second moves the clock
 * beyond its end.
 */
namespace Purlpaws.Tools;

/// <summary>Puts the game's own quests into a state and opens their popups, without the controller.</summary>
public static class QuestStage
{
    /// <summary>
    /// Quest guids derive from the label behind "quest/", item guids from the bare name.
    /// </summary>
    public static Quest Named(string label) => Core.Get<QuestManager>()!.GetQuest(GuidOf($"quest/{label}"))!;

    public static Item Item(string name) => Core.Get<ItemDB>()!.GetItem(GuidOf(name))!;

    /// <summary>Gives a quest this reward, in place of those that it has.</summary>
    public static Quest Reward(Quest quest, string item, int quantity)
    {
        var stack = new Configuration.Item { ItemGuid = GuidOf(item), Quantity = quantity };
        quest.rewards = [new ItemReward { Item = new ConfigItem { DefaultValue = stack } }];
        return quest;
    }

    public static QuestPopupUI Open(string guid, Quest.State state, bool isMicro = false, int stage = 0)
    {
        var popup = Helpers.CreateInstance<QuestPopupUI>(Footprint.QuestPopup)!;
        popup.Node.Active = false;
        Show(popup, popup.Setup(guid, isMicro, 0, state, stage));
        return popup;
    }

    public static InvitationPopupUI Invite(string party = "lane_party")
    {
        var popup = Helpers.CreateInstance<InvitationPopupUI>(Footprint.InvitationPopup)!;
        popup.Node.Active = false;
        Show(popup, popup.Setup(Named(party).guid, DrawLayers.Popup, 40));
        return popup;
    }

    /// <summary>Lets a seasonal quest run for ten days from now, for a player who is far enough for it.</summary>
    public static Quest StartSeason(string label)
    {
        var (quest, now, profile) = (Named(label), UnbiasedTime.Now, Core.Get<ProfileAssistant>()!);
        // Replaces the whole list of events; this one was announced two days ago and began
        // yesterday, so it is already running.
        Configuration.TimeLimitedEvents = new()
        {
            Data = [new() { QuestGuid = quest.guid, AnounceTime = Day(-2), StartTime = Day(-1), EndTime = Day(10) }],
        };
        profile.AddLevel(TimeLimitedEventsController.EventsActivationLevel - profile.CurrentLevel);
        StepUntil(static () => Core.Get<TimeLimitedEventsController>()!.IsInitialized);
        Core.Get<TimeLimitedEventsController>()!.ForceUpdate();
        // The quest has to be active before its progress is set below.
        StepUntil(() => quest.state == Quest.State.Active);
        // Leaves the quest two fifths done: a target of 50 gives 20.
        quest.SuccessConditions[0].currentProgress = quest.targetProgress * 2 / 5;
        return quest;

        SerializableDateTime Day(int fromNow) => new(now.AddDays(fromNow));
    }

    public static void EndSeason()
    {
        // Eleven days go past the end that StartSeason sets at ten.
        MoveClock(TimeSpan.FromDays(11));
        Core.Get<TimeLimitedEventsController>()!.ForceUpdate();
        GameLoop.Step(2);
    }

    static void Show(BaseUI popup, Task setUp)
    {
        StepUntil(() => setUp.IsCompleted);
        // A failed task is completed too; this rethrows its exception, so that a popup whose setup
        // failed is not shown.
        setUp.GetAwaiter().GetResult();
        Core.Get<UIManager>()!.ShowPopup(popup);
    }

    static string GuidOf(string name) => new Tables().GuidOf(name);
}
