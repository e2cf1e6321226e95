/*
 * Registers itself with the SessionAssistant on creation, then subscribes to completed quests as
 * soon as the QuestEventBus is there. When either of its two quests completes, it collects the
 * item rewards and starts the coin animation. The cell comes from lastCoord, which other code must
 * set before the completion, because it is read at that moment.
 */
namespace Purlpaws;

/// <summary>
/// Two quests about multicolour chips pay in the level itself, with coins that rise from the chip's cell.
/// </summary>
public sealed class MulticolorRewardManager : Component, IMulticolorRewardManager
{
    public const string FirstMulticolorQuest = "7d1a569b-97e6-455e-afcd-6a01b39da30f";

    QuestEventBus? bus;

    public string _multicolorQuestGuid { get; init; } = "5f0c3b7e-41d6-4a8e-9c27-6b1e8d92a4f3";
    public string _firstMulticolorGuid { get; init; } = FirstMulticolorQuest;

    public int2 lastCoord { get; set; }

    public QuestManager? questManager => Core.GetOrDefault<QuestManager>();
    public Quest? multicolorQuest => questManager?.GetQuest(_multicolorQuestGuid);

    protected override void OnCreate() => Core.Get<SessionAssistant>()!.mcRewardManager = this;

    // By GUID: a new document may replace the quests in the middle of a level.
    protected override void OnStart() =>
        this.WaitForSubsystem<QuestEventBus>(events => (bus = events).onQuestCompleted += OnQuestCompleted);

    protected override void OnDestroy() => bus?.onQuestCompleted -= OnQuestCompleted;

    void OnQuestCompleted(Quest quest)
    {
        if (quest.guid == _multicolorQuestGuid || quest.guid == _firstMulticolorGuid) CollectReward(quest);
    }

    void CollectReward(Quest quest)
    {
        // Read before collecting; a quest without item rewards ends here, uncollected.
        if (questManager?.GetQuestItemRewards(quest) is not [var first, ..]) return;
        // Comes before the cell is checked, so a null coordinate or missing slot costs only the
        // animation.
        questManager.CollectItemReward(quest);
        if (lastCoord == int2.Null)
        {
            EngineLog.Error("You were going to show collected multicolor reward at null coord");
        }
        else if (Slot.GetSlot(lastCoord) is not { } slot)
        {
            EngineLog.Error($"Slot at {lastCoord} is null");
        }
        else
        {
            // Shows the quantity of the first item reward only, as coins whatever the item is.
            CurrencyBubble.CurrencyBubbling(
                CameraHelper.OverBoard(slot.Node.Position), PriceType.Coins, first.Quantity);
        }
    }
}
