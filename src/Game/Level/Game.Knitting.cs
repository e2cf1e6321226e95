/*
 * Finds the garment that belongs to a level's quest and takes the player to the knitting scene
 * with it. The claimed milestone, the win screen's invitation and a quest all end in the
 * GoToKnitting overload that takes an item. It leaves at once when the needles are free; otherwise
 * it opens a popup about the garment already on them. The popup's callbacks then lead to the
 * knitting scene through ContextFor, or close it and let play go on. _timeKnitPopup holds that
 * popup, so that a second one isn't opened over it.
 */
namespace Purlpaws;

// The ways from a won level to the knitting table.
public sealed partial class Game
{
    /// <summary>The drawing order of the popup about a garment on the needles, above the win screen.</summary>
    const int KnitPopupOrder = 50;

    /// <summary>
    /// Null or dead when no popup is open. CreateTimeKnittingPopup checks it, DestroyKnitPopup
    /// clears it.
    /// </summary>
    TimeKnittingPopup? _timeKnitPopup;

    /// <summary>
    /// Null once the win screen or the invitation on it has been destroyed, so callers needn't
    /// check either.
    /// </summary>
    BaseUI? Invitation => _winUi.Alive()?.invitationPopup.Alive();

    /// <summary>The quest for the garment that is knitted after that level, until it is completed.</summary>
    public static Quest? GetCurrentKnittingQuest(int levelNumber) => Core.Get<QuestDB>()?.dataList.FindLast(quest =>
        quest.state != Quest.State.Completed && quest.PayloadNumber(Quest.KnitLevelkey) == levelNumber
        && (quest.questType == QuestType.KnitCloth || !string.IsNullOrEmpty(quest.PayloadText(Quest.ToKnittingKey))));

    public static Item? GetItemForKnitting(int levelNumber) => GetItemForKnitting(GetCurrentKnittingQuest(levelNumber));

    /// <summary>
    /// Takes the first trigger whose item is tagged KnittingItem and passes over unknown items. The
    /// result is null without a quest or a matching trigger.
    /// </summary>
    public static Item? GetItemForKnitting(Quest? quest) => quest?.KnitTriggers
        .Select(static trigger => Core.Get<ItemDB>()?.GetItem(trigger.itemGuid))
        .FirstOrDefault(static item => item?.itemTag == ItemTag.KnittingItem);

    /// <summary>
    /// The manager knows garments by the reference GUID of the inventory piece, not by the item's
    /// own GUID. A garment that isn't in the inventory therefore counts as not knitting.
    /// </summary>
    public static bool IsItemKnittingNowFromKnitQuest(Quest quest) =>
        GetReferenceGuidForKnitItem(GetItemForKnitting(quest)?.guid) is { } piece
        && TimeKnittingManager.ItemIsKnitting(piece);

    public static string? GetReferenceGuidForKnitItem(string? itemGuid) =>
        Core.GetOrDefault<Inventory>()?.GetItemWithParamsByBaseGUID(itemGuid)?.referenceGUID;

    /// <summary>
    /// True means that this route was taken and the caller should start no other, even if
    /// GoToKnitting only opened the popup because the needles were occupied.
    /// </summary>
    bool TryGoToKnittigForMilestoneReward()
    {
        if (_winUi is not { HasJustClaimedMilestoneKnitCloth: true }
            || _winUi.GetJustClaimedMilestoneKnitItem() is not { } garment) return false;
        OnboardingTracker?.TrackLevelFinishKnitting(CurrentLevelNumber, OnboardingAction.End);
        GoToKnitting(garment, SceneName, "");
        Bus.ExitGame();
        return true;
    }

    void OnWinUiInvitationKnittingItemClick(Item item, string mapQuestGuid) =>
        GoToKnitting(item, SceneName, mapQuestGuid);

    void GoToKnitting(Quest quest)
    {
        OnboardingTracker?.TrackLevelFinishKnitting(CurrentLevelNumber, OnboardingAction.End);
        // The previous scene given to the knitting table is the map for a quest that carries
        // BlocksTransitionFromKey, and this level's scene for others.
        bool endsOnMap = quest.PayloadText(Quest.BlocksTransitionFromKey) != null;
        GoToKnitting(GetItemForKnitting(quest), endsOnMap ? Purlpaws.SceneName.Map : SceneName, "");
    }

    void GoToKnitting(Item? item, string prevScene, string mapQuestGuid)
    {
        // With occupied needles nothing is left yet and input isn't switched off here; the wanted
        // garment travels along as the popup's next one.
        if (TimeKnittingManager.GetFirstTimeKnitItem() is { } onNeedles)
        {
            CreateTimeKnittingPopup(onNeedles.itemRefGuid, item);
            return;
        }
        _acceptInput = false;
        // The win screen stays, as it hides the old board until the curtain does.
        Invitation?.HideAndDestroy();
        Core.Get<ProfileAssistant>()!.SetFtueType(FTUEStepType.Knitting);
        Leave(Purlpaws.SceneName.Knitting,
            new KnittingSceneContext { PatternItem = item, PreviousScene = prevScene, MapQuestGuid = mapQuestGuid });
    }

    /// <summary>The needles hold one garment at a time. The popup brings its own currency bar.</summary>
    void CreateTimeKnittingPopup(string referenceGuid, Item? next)
    {
        if (_timeKnitPopup.IsAlive()) return;
        var popup = _timeKnitPopup =
            TimeKnittingPopup.Create(TimeKnitCloseOnClick, ShowTimeKnitting, FinishTimeKnitting);
        popup.CoinsAnchor = CoinView.Anchor.Game_TimedPopup;
        // The order is relative to the win screen: with its canvas at 10 the popup lies at 60, and
        // without a win screen at 50.
        popup.Setup(referenceGuid, next?.guid ?? "", DrawLayers.Popup,
            (_winUi?.canvas?.SortingOrder ?? 0) + KnitPopupOrder);
        popup.Show();
    }

    void CompleteKnittingOnClick(InventoryItem garment) =>
        FinishTimeKnitting(new TimeKnittingPopup.CallbackData { referenceGuid = garment.referenceGUID });

    void ShowTimeKnitting(TimeKnittingPopup.CallbackData data) =>
        Leave(Purlpaws.SceneName.Knitting, ContextFor(data, wasAccelerated: false));

    void FinishTimeKnitting(TimeKnittingPopup.CallbackData data)
    {
        // Readiness is read before the acceleration is requested, so the context tells whether the
        // garment was still unfinished at the click. The scene is left only from the callback of
        // AccelerateTimeKnitting.
        var context = ContextFor(data, wasAccelerated: !TimeKnittingManager.ItemIsReady(data.referenceGuid));
        TimeKnittingManager.AccelerateTimeKnitting(
            data.referenceGuid, () => Leave(Purlpaws.SceneName.Knitting, context));
    }

    KnittingSceneContext ContextFor(TimeKnittingPopup.CallbackData data, bool wasAccelerated)
    {
        // A popup opened without a next garment falls back on the one of this level's quest, and
        // the GUID stays empty if there is none.
        if (data.nextKnitItemGuid == "") data.nextKnitItemGuid = GetItemForKnitting(CurrentLevelNumber)?.guid ?? "";
        return data.ToKnittingContext(SceneName, wasAccelerated);
    }

    void TimeKnitCloseOnClick()
    {
        DestroyKnitPopup();
        // While the invitation is open the player returns to it; otherwise nothing is left to
        // answer and the next level is tried.
        if (Invitation == null) TryPlayNextLevel();
    }

    void DestroyKnitPopup()
    {
        _timeKnitPopup.Alive()?.HideAndDestroy();
        _timeKnitPopup = null;
    }
}
