namespace Purlpaws;

// What the level does for the boosters and the plate at the foot of its screen.
public sealed partial class Game
{
    BoostersPopupUI? boosterPopup;

    /// <summary>The boosters may be tapped: the level is under way, and none of its own popups is open.</summary>
    public bool isAcceptInput => Core.GetOrDefault<SessionAssistant>() is { iteraction: true } && !menu.IsAlive();

    public BoosterButtonManager? GetBoosterManager() => Core.GetOrDefault<GameUI>()?.boosterManager;

    public void BlockBoosters() => GetBoosterManager()?.LockBoosters(CurrentLevelNumber - 1);

    /// <summary>Offers a booster that the player has none of; the level waits meanwhile.</summary>
    void ShowPurchasePopup(string itemGuid)
    {
        if (Core.Get<StoreDB>()?.FindSingeItemPackageWithItemTag(itemGuid, ItemTag.BoosterItem) is not { } package)
        {
            GameLogger.Error("Could not find package containing {0}", itemGuid);
            return;
        }
        if (Helpers.CreateInstance<BoostersPopupUI>(Footprint.PopupBoosters) is not { } popup) return;
        boosterPopup = popup;
        var (session, bus) = (Core.Get<SessionAssistant>()!, Core.Get<SessionEventBus>()!);
        var purse = CoinView.Prefab.Instantiate(popup.coinsParent);
        purse.SaveAndApplyAnchor(CoinView.Anchor.Game_BoostersPopup);
        purse.SetupView(package.Price.type);

        popup.onDeclineClick = Close;
        popup.onApplyClick = () =>
        {
            BlockPurse();
            popup.PlayMovingItem(() =>
            {
                bus.PurchaseBooster(itemGuid);
                Close();
            });
        };
        bus.onGameEnd += Close;
        session.ChangeState(SessionAssistant.State.PopupPurchaseBooster);
        popup.Activate(null, package);
        // Over the popup's backdrop, which would dim it.
        if (popup.canvas is { } below)
            purse.SetProperties(new(below, enabled: true) { sortingOrder = below.SortingOrder + 1 });

        void BlockPurse() => purse.blockObjs.ForEach(static part => part.Block());

        void Close()
        {
            bus.onGameEnd -= Close;
            if (!popup.IsAlive()) return;
            BlockPurse();
            popup.HideAndDestroy(() =>
            {
                if (session.IsAlive() && session.currentState == SessionAssistant.State.PopupPurchaseBooster)
                    session.ChangeState(SessionAssistant.State.Field);
            });
        }
    }

    // TODO(level-flow): the popup before a level sets SelectedActiveAbility; until then every plate waits for a tap
    /// <summary>The plate learns what the pet has chosen to do with it.</summary>
    static void LayPlate()
    {
        if (Core.GetOrDefault<FishBowl>() is not { } plate) return;
        if (plate is FishBowlAuto) plate.SetupAbility(UserStats.Current.SelectedActiveAbility);
        plate.TryPlayPlateAbility();
    }
}
