namespace Purlpaws;

// The ways from the wardrobe to the needles.
public sealed partial class Wardrobe
{
    Vector2 ScrollPosition => _ui.mainScrollRect?.NormalizedPosition ?? Vector2.Zero;

    public void KnitButtonClick(WardrobeItemView view)
    {
        AnalyticHelper.LogFtue(FTUEEventType.tap_knit_button);
        if (!TimeKnittingManager.IsKnittingNow())
            GoKnitting(new KnittingSceneContext { PatternItem = view.Data.Item, PreviousScene = SceneName });
        else if (TimeKnittingManager.ItemIsKnitting(view._refGuid))
            ShowTimeKnitting(view);
        // TODO(knitting): else ShowKnitPopup, the TimeKnittingPopup of the running piece with this item as the next;
        // its buttons lead to DestroyKnitPopup, ShowTimeKnitting and FinishTimeKnitting
    }

    public void ReknitButtonClick(WardrobeItemView view)
    {
        AnalyticHelper.LogFtue(FTUEEventType.tap_knitmore_button);
        KnitButtonClick(view);
    }

    /// <summary>After the knitting the wardrobe is to have the same way back as now.</summary>
    public void ModifyKnittingContext(KnittingSceneContext? context) =>
        context?.wardrobeReturnScene = _wardrobeSceneContext?.returnScene ?? "";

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

    void GoKnitting(KnittingSceneContext context)
    {
        DestroyClothPopup();
        // TODO(knitting): drop this check once the screen is there
        if (Core.Get<SceneManager>()?.SceneByName(Purlpaws.SceneName.Knitting) == null) return;
        Goto(Purlpaws.SceneName.Knitting, context);
        _btmController?.DestroyUi();
    }
}
