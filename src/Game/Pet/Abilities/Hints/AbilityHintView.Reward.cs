/*
 * Plays the collecting of a booster that an ability brings. ClaimReward turns the booster type
 * into an item, checks it and works out where the counter starts and ends. CollectBooster then
 * lays the item's picture over the unlocked card, opens the tray and lets the tray run the flight
 * and the count. The inventory is only read here. An item that is missing or has another tag is
 * logged, and the routine ends without showing anything.
 */
using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

// A booster that comes with an ability flies from its card to the others. The inventory has it already.
public sealed partial class AbilityHintView
{
    /// <summary>The height of the tray's middle above the screen's lower edge: below the ribbon.</summary>
    const float TrayHeight = 190;

    /// <summary>
    /// Kept in a field because the tray is created without this view as its parent: OnDestroy has
    /// to take it down with the view.
    /// </summary>
    CollectBoosterUI? boosterTray;

    /// <param name="stillToShow">Of that booster, this one included: the counter begins without them.</param>
    IEnumerator ClaimReward(Ability ability, int stillToShow, CancellationToken skip)
    {
        yield return Wait.Seconds(0.1f);
        string guid = ability.GetBoosterRewardType() switch
        {
            BoosterType.Pin => GuidHelper.PinBoosterGUID,
            BoosterType.Basket => GuidHelper.MulticolorBoosterGUID,
            _ => GuidHelper.PawBoosterGUID,
        };
        if (Core.Get<ItemDB>()?.GetItem(guid) is not { } item)
        {
            GameLogger.Error("Couldn't find reward item with guid {0}", guid);
        }
        else if (item.itemTag != ItemTag.BoosterItem)
        {
            GameLogger.Error("Item reward with tag {0} is not supported yet", item.itemTag);
        }
        else
        {
            // With 7 in the inventory and 3 still to show, the counter starts at 4, and a reward
            // of 1 takes it to 5.
            int before = (Core.Get<Inventory>()?.GetBoostersCount(ability.GetBoosterRewardType()) ?? 0) - stillToShow;
            yield return CollectBooster(item, before, before + ability.GetRewardAmount(), skip);
            yield return Wait.Seconds(0.15f);
        }
    }

    IEnumerator CollectBooster(Item item, int before, int after, CancellationToken skip)
    {
        ItemView? booster = null;
        yield return ItemViewSettings.GetItemViewCor(item, loaded => booster = loaded, forceInstantiate: true);
        while (booster == null) yield return null;

        // The booster flies ten above this view's canvas, while the tray's canvas goes one below
        // it.
        int viewOrder = canvas?.SortingOrder ?? 0, flightOrder = viewOrder + 10;
        booster.Setup(item, EItemPartViewMode.QuestUI);
        booster.SetTransparency(0);
        booster.Node.SetParent(Node);
        booster.Node.SetLayerRecursively(Node.Layer);
        Helpers.SetRendererLayerAndOrder(booster.Node, DrawLayers.PopupTop, flightOrder);
        if (_abilityFashionPowerBar.GetUnlockedPowerUpTransform()?.background.Node is { } picture)
        {
            booster.Node.Position = picture.Position + 0.37f * picture.Rect!.AnchoredPosition;
            booster.Node.LocalScale = 0.85f * picture.WorldScale;
        }

        var panel = boosterTray = Helpers.CreateInstance<CollectBoosterUI>(Footprint.CollectBoosterPopup)!;
        Helpers.SetRendererLayerAndOrder(panel.Node, DrawLayers.Popup, 10, delta: true);
        panel.canvas?.SortingOrder = viewOrder - 1;
        panel.Part<UIRect>("Shown").At(Anchor.Bottom, 0, TrayHeight);
        _tapToContinue.FadeTo(0, FadeTime);
        panel.SetupInitialQuantity(item, before);
        panel.Prepare(DrawLayers.Popup);
        panel.Show();
        booster.FadePart(1, FadeTime, panel.boostersPanelAnimator.duration);
        // The routine runs on the tray, and this one waits until it has ended.
        yield return panel.StartRoutine(panel.StoreCor(booster, after, null, null, withAnim: true, autoDestroy: true,
            DrawLayers.PopupTop, flightOrder, setPanelOrder: true, skip));
    }
}
