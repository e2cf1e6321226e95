namespace Purlpaws;

// Buying a booster in the middle of a level.
public sealed partial class Game
{
    /// <summary>Offers a booster that the player has none of; the level waits meanwhile.</summary>
    void ShowPurchasePopup(string itemGuid)
    {
        if (Core.Get<StoreDB>()?.FindSingeItemPackageWithItemTag(itemGuid, ItemTag.BoosterItem) is not { } package)
        {
            GameLogger.Error("Could not find package containing {0}", itemGuid);
            return;
        }
        if (Helpers.CreateInstance<BoostersPopupUI>(Footprint.PopupBoosters) is not { } popup) return;
        // Who thought to have one is about to use it.
        popup.applyButton.IsInTheWay = true;
        var (session, bus) = (Core.Get<SessionAssistant>()!, Core.Get<SessionEventBus>()!);
        var purse = CoinView.Prefab.Instantiate(popup.coinsParent);
        purse.SetAnchor(CoinView.Anchor.Game_BoostersPopup);
        purse.SetupView(package.Price.type);
        purse.Node.Add(new OnePet { TakesTheStage = true });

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
        _curtainMenuUI?.Disable();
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
                _curtainMenuUI?.Enable();
                if (session.IsAlive() && session.currentState == SessionAssistant.State.PopupPurchaseBooster)
                    session.ChangeState(SessionAssistant.State.Field);
            });
        }
    }
}
