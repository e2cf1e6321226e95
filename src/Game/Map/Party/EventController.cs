using System.Collections;

namespace Purlpaws;

/// <summary>
/// The party at a world's end: the pet in that world's garments, and three gift boxes. The first box that opens pays
/// everything at once, as does the finish button; the boxes only show it.
/// </summary>
public sealed class EventController : PseudoScene
{
    const string RewardEvent = "map_event_reward";

    MapEventUI? _ui;
    Quest? _eventQuest;
    string _mapQuestGuid = "";
    CancellationTokenSource? _cts;

    public override string SceneName => Purlpaws.SceneName.MapEvent;
    public override EngineScene Level => EngineScene.Menu;

    /// <summary>The rewards in the boxes.</summary>
    public List<ItemReward> rewards { get; private set; } = [];

    static QuestManager Quests => Core.Get<QuestManager>()!;

    public void FinishButtonOnClick()
    {
        if (_ui is not { } ui) return;
        PayParty();
        ui.OpenRemainingBoxes(() =>
        {
            // While the boxes opened, something else may have led the player on.
            if (Core.Get<SceneManager>() is not { IsInTransition: false } screens) return;
            screens.LoadScene(Purlpaws.SceneName.Map,
                _mapQuestGuid == "" ? null : new MapSceneContext(_mapQuestGuid) { withArrow = false });
        });
    }

    protected override void OnCreate() => Core.RegisterIfNotExist(new MapEventBus());

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        Core.Get<CameraManager>()?.CommonSetUp();
        var invitation = context as EventSceneContext;
        (_mapQuestGuid, _eventQuest) = (invitation?.MapQuestGuid ?? "", Quests.GetQuest(invitation?.QuestGuid));
        if ((_ui = Nodes.First<MapEventUI>() ?? Helpers.CreateInstance<MapEventUI>(Footprint.EventPopup)) is not { } ui)
            yield break;

        ui.onFinishButtonClick += FinishButtonOnClick;
        ui.onBoxOpen += PayParty;
        rewards = _eventQuest?.GetItemRewards() ?? [];
        rewards.ForEach(ui.FillReward);
        // Each in a routine of its own: a party without pet or scenery can still be finished.
        yield return StartRoutine(DressPet(ui, (_cts = new()).Token).AsIEnumerator());
        if (_eventQuest != null) yield return StartRoutine(ui.SetupEventLocation(_eventQuest).AsIEnumerator());
        ui.Activate();
    }

    protected override IEnumerator OnBeforeExit()
    {
        _cts?.Cancel();
        _cts?.Dispose();
        CatView.current.Alive()?.UnWearAllClothes();
        CatView.Release();
        PayBoxes();
        _ui.Alive()?.UnloadLocation();
        _ui.Alive()?.HideAndDestroy();
        (_ui, _eventQuest, _cts, rewards) = (null, null, null, []);
        yield break;
    }

    Task DressPet(MapEventUI ui, CancellationToken token)
    {
        var view = CatView.Get();
        view.CanMoveEyes(false);
        ui.SetCatView(view);
        var inventory = Core.Get<Inventory>()!;
        var garments = (_eventQuest?.SuccessConditions ?? []).OfType<ConditionInventoryContains>()
            .Select(wanted => inventory.GetInventoryItemsByBaseGUID(wanted.itemGuid))
            .Select(copies => copies.FirstOrDefault(inventory.HaveParams));
        return Core.Get<Character>()!.ShowPetWearing(view, [.. garments.OfType<InventoryItem>()], token);
    }

    /// <summary>Pays everything with the first box: whoever then closes the game loses nothing.</summary>
    void PayParty()
    {
        if (_ui is not { ArePaid: false } ui) return;
        ui.ArePaid = true;
        PayBoxes();
        FinishQuest();
    }

    /// <summary>Pays the rewards in the boxes, once for each party, however often it is visited.</summary>
    void PayBoxes()
    {
        if (_eventQuest == null || rewards.Count == 0) return;
        if (!PaidRewards.TryMark(_eventQuest, PaidRewards.Occasion.Claim)) return;

        var payload = new Payload { ["event_id"] = RewardEvent, ["is_reward"] = true };
        foreach (var reward in rewards) reward.CollectReward(payload);
        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectRewardGroupEvent(payload, RewardEvent);
        AnalyticHelper.rewardCollectGroupData.Clear();
    }

    void FinishQuest()
    {
        if (Quests.GetQuest(_eventQuest?.PayloadText(EventButton.FINISH_QUEST_PAYLOAD_KEY)) is not { } finish) return;
        var triggers = finish.SuccessConditions.OfType<ConditionTrigger>().Select(static goal => goal.trigger);
        if (triggers.OfType<SpecialEventTrigger>().FirstOrDefault() is not { } visit) return;

        Core.Get<MapEventBus>()?.StartSpecialEvent(visit.specialEventGuid ?? "");
        if (!PaidRewards.TryMark(finish, PaidRewards.Occasion.Claim)) return;
        foreach (var reward in finish.GetItemRewards()) reward.CollectReward();
    }
}
