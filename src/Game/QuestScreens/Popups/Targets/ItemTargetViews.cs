namespace Purlpaws.Quests;

/// <summary>Loads the view of one item. A load that fails or is cancelled raises no event.</summary>
public class QuestTargetViewLoadItemView : QuestTargetView, IViewParamApplier
{
    const int ItemOrder = 3;

    ItemView? _loadedItem;

    /// <summary>The item's GUID; empty for none.</summary>
    public string mainViewGuid { get; set; } = "";

    public ViewParams _questPopupUiViewModeParams { get; init; } = new(Vector2.Zero, 1);

    public override void LoadView()
    {
        if (mainViewGuid == "") ItemLoadingSuccess();
        else Load().Forget();
    }

    public override void ReorderLoadedViews(string layerName, string rendererLayerName, int orderId)
    {
        if (!_loadedItem.IsAlive()) return;
        mainViewContainer.SetLayerRecursively(layerName);
        Helpers.SetRendererLayerAndOrder(mainViewContainer, rendererLayerName, orderId, delta: true);
    }

    public void ApplyViewParam(ViewParamType viewParamType)
    {
        if (viewParamType == ViewParamType.QuestPopupUI)
            mainViewContainer.ApplyViewModeParams(_questPopupUiViewModeParams);
    }

    protected override void ItemLoadingError()
    {
        GameLogger.Error("Error loading view with guid {0}", mainViewGuid);
        base.ItemLoadingError();
    }

    /// <summary>The container may hang elsewhere by now. The copy gives its asset back as it goes.</summary>
    protected override void OnDestroy() => _loadedItem.Alive()?.Node.Destroy();

    async Task Load()
    {
        if (Core.GetOrDefault<ItemDB>()?.GetItem(mainViewGuid) is not { } item) return;
        _loadedItem = await ItemLease.Load(item, DestroyToken);
        if (_loadedItem is { Node: var picture })
        {
            _loadedItem.Setup(item, EItemPartViewMode.ChestView);
            picture.SetParent(mainViewContainer, keepWorld: false);
            picture.LocalScale *= Size / ItemPlacements.Chest.X;
            Helpers.SetRendererLayerAndOrder(picture, DrawLayers.BottomPanel, ItemOrder, delta: true);
        }
        ItemLoadingSuccess();
    }
}

/// <summary>The garment that a quest is about: to be knitted, or its pattern to be found.</summary>
public sealed class QuestTargetViewKnitItem : QuestTargetViewLoadItemView
{
    public override void Setup(params object?[] data)
    {
        base.Setup(data);
        if (GetData<Quest>() is not { } quest)
        {
            GameLogger.Quests.Error("Expected data '{0}' not found!", typeof(Quest).FullName);
            return;
        }

        var knitting = quest.questType switch
        {
            QuestType.KnitCloth => quest,
            QuestType.AcquirePattern => QuestController.GetParentKnittingQuest(quest),
            _ => null,
        };
        if (knitting?.KnitTriggers.FirstOrDefault() is { } trigger && RewardPayment.Find(trigger.itemGuid) is { } item)
            mainViewGuid = item.guid;
    }
}
