/*
 * Decides where a tap on a knitting button leads: straight to the knitting scene, back to the
 * piece that is on the needles, or to a popup when another piece occupies them. The choice rests
 * on TimeKnittingManager, which knows the running piece by its reference GUID. Each way into the
 * scene builds a KnittingSceneContext and ends in GoKnitting, which clears the popups before it
 * leaves.
 */
namespace Purlpaws;

// The ways from the wardrobe to the needles.
public sealed partial class Wardrobe
{
    Vector2 ScrollPosition => _ui.mainScrollRect?.NormalizedPosition ?? Vector2.Zero;

    /// <summary>
    /// Three cases: with idle needles the garment's pattern starts afresh, without a reference
    /// GUID. If this very piece is being knitted, its own progress opens. If a scarf is running and
    /// a hat is tapped, the popup gets the hat as nextKnitItemGuid and the scarf as referenceGuid.
    /// </summary>
    public void KnitButtonClick(WardrobeItemView view)
    {
        AnalyticHelper.LogFtue(FTUEEventType.tap_knit_button);
        if (!TimeKnittingManager.IsKnittingNow())
            GoKnitting(new KnittingSceneContext { PatternItem = view.Data.Item, PreviousScene = SceneName });
        else if (TimeKnittingManager.ItemIsKnitting(view._refGuid))
            ShowTimeKnitting(view);
        else
            ShowKnitPopup(new() { nextKnitItemGuid = view.Data.Item.guid });
    }

    public void ReknitButtonClick(WardrobeItemView view)
    {
        AnalyticHelper.LogFtue(FTUEEventType.tap_knitmore_button);
        KnitButtonClick(view);
    }

    /// <summary>
    /// Notes the wardrobe's way back in the context of the knitting, so that it is the same afterwards.
    /// </summary>
    public void ModifyKnittingContext(KnittingSceneContext? context) =>
        context?.wardrobeReturnScene = _wardrobeSceneContext?.returnScene ?? "";

    /// <summary>
    /// Each missing link, such as no running piece or one that is not in the inventory, falls
    /// through to the slot None.
    /// </summary>
    static WardrobeTabType TabOfRunningKnitting() => CharacterSlotToWardrobeTab(
        Belongings.GetInventoryItemByGUID(TimeKnittingManager.GetFirstTimeKnitItem()?.itemRefGuid)?.item?.charSlotType
        ?? CharacterSlotType.None);

    void OnCompletePress(WardrobeItemView view)
    {
        if (_acceptInput) ShowTimeKnitting(view, collects: true);
    }

    void ShowTimeKnitting(WardrobeItemView view, bool collects = false) => GoKnitting(new KnittingSceneContext
    {
        PatternItem = view.Data.Item,
        PreviousScene = SceneName,
        InventoryReferenceGuid = view._refGuid,
        WasAccelerated = collects,
        ScrollPosition = ScrollPosition,
    });

    /// <summary>The needles are busy with another garment.</summary>
    void ShowKnitPopup(TimeKnittingPopup.CallbackData data)
    {
        // The popup speaks of the running piece, so without one there is nothing to show, and a
        // second popup is not stacked on the first.
        if (_timeKnitPopup.IsAlive() || TimeKnittingManager.GetFirstTimeKnitItem() is not { } running) return;
        data.referenceGuid = running.itemRefGuid;
        _timeKnitPopup = TimeKnittingPopup.Create(DestroyKnitPopup, ShowTimeKnitting, FinishTimeKnitting);
        _timeKnitPopup.Setup(data, "", 0, _coinView);
        _timeKnitPopup.Show();
        _coinView.Alive()?.ApplySetupFlags(
            TimeKnittingManager.GetPriceForItem(running.itemRefGuid).type, CoinView.Setups.FashionPower);
    }

    void DestroyKnitPopup()
    {
        _timeKnitPopup.Alive()?.HideAndDestroy();
        _timeKnitPopup = null;
    }

    void ShowTimeKnitting(TimeKnittingPopup.CallbackData data) =>
        GoKnitting(data.ToKnittingContext(SceneName, isFinished: false, ScrollPosition));

    /// <summary>
    /// The scene changes in the callback of the acceleration, not at the tap, and the scroll
    /// position is read at that moment too.
    /// </summary>
    void FinishTimeKnitting(TimeKnittingPopup.CallbackData data) => TimeKnittingManager.AccelerateTimeKnitting(
        data.referenceGuid, () => GoKnitting(data.ToKnittingContext(SceneName, isFinished: true, ScrollPosition)));

    /// <summary>
    /// Goto passes the context through ModifyKnittingContext, so the return scene is filled in here
    /// for every caller.
    /// </summary>
    void GoKnitting(KnittingSceneContext context)
    {
        DestroyKnitPopup();
        DestroyClothPopup();
        Goto(Purlpaws.SceneName.Knitting, context);
        _btmController?.DestroyUi();
    }
}
