/*
 * Shows a closed envelope, opens it and sends the gift out by one of three ways. Setup looks up
 * the item and starts loading its picture; PlayRoutine fades the envelope in, waits for that
 * picture, runs the opening clips and then hands the view to StoreBooster, Pocket or
 * SendToWardrobe. Setup has to begin first, since PlayRoutine reads the item, the quantity and the
 * loading task that it leaves in fields. Build assembles the node tree that Register ties to the
 * popup's footprint.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// Opens the envelope that a level brought, and lets its gift fly to the boosters or to the wardrobe; coins drop into
/// the player's bag. The gift is in the inventory already. The popup stays when done: its opener decides what follows.
/// </summary>
public sealed class EnvelopePopupUI : BaseUI, IBackable
{
    const float FadeTime = 0.5f, GiftSize = 460;
    const int TrayOrder = 25;

    /// <summary>Keeps the envelope's foot clear of the boosters' tray.</summary>
    const float Lift = 130;

    /// <summary>
    /// Shared by both entry points: Setup starts and awaits it, PlayRoutine waits for it and takes
    /// the view from its result.
    /// </summary>
    Task<ItemView?>? loading;
    Item? _rewardItem;
    int quantity;
    CollectBoosterUI? tray;

    /// <summary>The tray for a booster has been made.</summary>
    public Action<CollectBoosterUI, EnvelopePopupUI>? OnFrontOpened { get; set; }

    public required TextProxy _tittle { get; init; }
    public required TextProxy _count { get; init; }
    public required Image _itemGlow { get; init; }
    public required Image _envelopeGlow { get; init; }
    public required Node _confetti { get; init; }
    public required Skeleton envelope { get; init; }
    public required Skeleton envelopeBg { get; init; }
    public required Node itemViewHolder { get; init; }

    /// <summary>The tray comes, but the booster waits: a lesson has something to say.</summary>
    public bool Pause { get; set; }

    /// <summary>
    /// With both flags false and an empty Back, the back action cannot cut the opening short.
    /// </summary>
    public bool CanBack => false;
    public bool CanBackMore => false;

    bool IsBooster => _rewardItem?.itemTag == ItemTag.BoosterItem;
    bool IsMoney => GuidHelper.IsCurrency(_rewardItem?.guid ?? "");

    public void Back() { }

    /// <summary>
    /// Runs up to its first await within the call, so the fields are set when control returns and
    /// PlayRoutine can start without awaiting this.
    /// </summary>
    public async Task Setup(ItemReward reward, Action? onComplete = null)
    {
        (_rewardItem, quantity) = (RewardPictures.Find(reward.ItemGuid), reward.Quantity);
        // Stays invisible until StoreBooster or Pocket scales it up; a wardrobe gift gets no
        // count.
        _count.Node.LocalScale = Vector2.Zero;
        _count.text =
            IsBooster || IsMoney ? new LocalizedString { localizationKey = "win/amount" }.Format(quantity) : "";
        _tittle.Say("win/envelope", _rewardItem?.localizedName.value);
        await (loading = RewardPictures.Place(
            _rewardItem, EItemPartViewMode.EnvelopeView, itemViewHolder, GiftSize, DestroyToken));
        // The popup may have been destroyed while the picture loaded.
        if (this.IsAlive()) Show(onComplete);
    }

    /// <summary>Plays the popup. The caller runs this after it has begun <see cref="Setup"/>.</summary>
    public IEnumerator PlayRoutine(Action? cb)
    {
        AudioAssistant.Shot("Confetti");
        _confetti.Active = true;
        // Both clips start frozen, so the envelope fades in shut.
        var (back, front) = (FadeInClosed(envelopeBg, "open_back"), FadeInClosed(envelope, "open_front"));
        yield return Wait.Seconds(FadeTime);

        // A picture slower than the fade keeps the envelope closed, so it never opens on an empty
        // seat.
        yield return loading;
        itemViewHolder.Active = true;
        // Both halves are released in the same frame to open together.
        back?.TimeScale = 1;
        front?.TimeScale = 1;
        yield return front;
        if (!this.IsAlive()) yield break;

        AudioAssistant.Shot("OpenEnvelope");
        _itemGlow.Node.Active = true;
        _itemGlow.PopIn();
        // With no picture the flight is left out, but the callback still runs.
        if (loading?.Result is { } view)
            yield return IsBooster ? StoreBooster(view) : IsMoney ? Pocket(view) : SendToWardrobe(view);
        cb.SafeInvoke();
    }

    public void DisableTittle() => _tittle.Node.Active = false;

    public void EnableEnvelopeGlow() => _envelopeGlow.Node.Active = true;

    internal static void Register() => Templates.Register(Footprint.PopupEnvelope, Build);

    /// <summary>
    /// The tray is an instance of its own and is stored with autoDestroy off, so it is removed
    /// here.
    /// </summary>
    protected override void OnDisable() => tray.Alive()?.Node.Destroy();

    /// <summary>
    /// Returns the frozen track, or null if the clip gave none; the caller starts it by setting its
    /// time scale.
    /// </summary>
    static TrackEntry? FadeInClosed(Skeleton half, string clip)
    {
        var opening = half.Play(clip);
        opening?.TimeScale = 0;
        half.Alpha = 0;
        half.FadeTo(1, FadeTime);
        return opening;
    }

    IEnumerator StoreBooster(ItemView view)
    {
        tray = Helpers.CreateInstance<CollectBoosterUI>(Footprint.CollectBoosterPopup);
        if (tray == null) yield break;
        // Called before the tray gets its numbers and before Pause is read, so a listener can
        // still set Pause here.
        OnFrontOpened.SafeInvoke(tray, this);
        // The inventory already counts the gift, so the tray starts without it: with 5 owned and a
        // gift of 3 it shows 2 first, and StoreCor gets 5. Without an inventory it starts at 0.
        int owned = Core.Get<Inventory>()?.GetOrCreateInventoryItemByGUID(view.itemModelGuid).quantity ?? quantity;
        tray.SetupInitialQuantity(view.itemModelGuid, owned - quantity);
        tray.Prepare(DrawLayers.Popup);
        yield return _count.Node.ScaleTo(1, FadeTime).WithEase(Ease.OutBack);
        yield return tray.boostersPanelAnimator.PlayCoroutine();
        while (Pause) yield return null;

        _count.Node.ScaleTo(0, FadeTime);
        _itemGlow.PopOut();
        // Taken off the seat, the gift no longer follows the envelope's bone, and keepWorld
        // prevents a jump.
        view.Node.SetParent(Node, keepWorld: true);
        yield return tray.StoreCor(
            view, owned, null, null, withAnim: false, autoDestroy: false, DrawLayers.Popup, TrayOrder);
    }

    IEnumerator Pocket(ItemView view)
    {
        yield return _count.Node.ScaleTo(1, FadeTime).WithEase(Ease.OutBack);
        yield return Wait.Seconds(1);
        _count.Node.ScaleTo(0, FadeTime);
        _itemGlow.PopOut();
        view.Node.SetParent(Node, keepWorld: true);
        AudioAssistant.Shot("coins_fly");
        // The goal lies a screen height and 1000 more below the gift, so it ends out of sight
        // wherever it started.
        yield return HelpersUI.TossAway(
            view.Node, 1.3f, view.Node.Position - new Vector2(0, Screen.Height + 1000));
    }

    IEnumerator SendToWardrobe(ItemView view)
    {
        // Without the panel or its canvas the gift stays where it is, and PlayRoutine goes on to
        // its callback.
        if (Core.Get<UIBottomPanelManager>()?.CreatePopup() is not { canvas: { } sheet } bar) yield break;
        Helpers.SetCanvasLayerAndOrder(sheet, DrawLayers.Popup, TrayOrder);
        // One below the panel's order, 24 against 25, so the gift passes behind the bar.
        Helpers.SetRendererLayerAndOrder(view.Node, DrawLayers.Popup, TrayOrder - 1);
        _itemGlow.PopOut();
        var tab = bar.GetButtonPosition(PanelType.Wardrobe, localCoords: false);
        yield return new PanelItemMover(view.Node, sheet.Node, tab, new Dictionary<string, Action>
        {
            ["beforeStart"] = () => bar.Show(),
            ["beforeEnd"] = () =>
                bar.PlayButtonBadgeAnim(PanelType.Wardrobe, _rewardItem!.itemTag, bar.UpdateWardrobeItemsCount),
        }).PlayItemMoveWithScale();
        // The view goes once the move is over, when the tab's badge has taken its place.
        view.Node.Destroy();
        yield return Wait.Seconds(1);
        bar.HideAndDestroy();
        // Holds PlayRoutine's callback back until the bar is really gone.
        yield return Wait.While(() => bar.IsAlive());
    }

    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.PopupEnvelope);
        var backdrop = screen.AddPrizeBackdrop();
        screen.AddPrizeLight().At(0, 200 + Lift).Node.Add(new PrizeBackdrop.Lit(backdrop));
        var post = screen.AddRect("Post").At(0, Lift);
        var glow = AddGlow(post, "Envelope Glow", 1500);
        var back = post.AddElement("Back", default, new Skeleton { Data = SkeletonData.Get("win/envelope_back") });
        // Placed between the two halves and tied to a bone of the back one, so the gift moves with
        // the envelope.
        var seat = post.AddElement("Seat", default, new BoneFollower { Skeleton = back, Bone = "item" });
        var itemGlow = AddGlow(seat, "Item Glow", 820);
        // Off until PlayRoutine has the picture, so a half-loaded gift is not seen.
        var holder = seat.AddRect("Gift").Off();
        var front = post.AddElement("Front", default, new Skeleton { Data = SkeletonData.Get("win/envelope_front") });
        return screen.Node.Add(new EnvelopePopupUI
        {
            _envelopeGlow = glow,
            envelopeBg = back,
            _itemGlow = itemGlow,
            itemViewHolder = holder.Node,
            envelope = front,
            _count = post.AddText("Count", "", Theme.Title with { Size = 140 }, new(360, 180)).At(260, 130),
            _tittle = screen.AddText("Title", "", Theme.Title with { Size = 96 }, new(1300, 260)).At(0, 820),
            _confetti = screen.AddElement("Confetti", default, new Particles(TargetReachedUI.confetti)).Off().Node,
        }).Node;
    }

    /// <summary>
    /// The glow starts switched off: PlayRoutine lights the item's, EnableEnvelopeGlow the
    /// envelope's.
    /// </summary>
    static Image AddGlow(IHasNode parent, string name, float size)
    {
        var glow = parent.AddOrnament(name, "board/fx/glow", new(size));
        (glow.Color, glow.Node.Active) = (Theme.Colors.Reward, false);
        return glow;
    }
}
