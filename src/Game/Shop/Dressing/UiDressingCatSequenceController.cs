using System.Collections;

namespace Purlpaws;

/// <summary>
/// Celebrates new clothes, wherever they come from: the garment rises, the pet appears on a cushion wearing it, and the
/// fashion power is told. What is yet to be knitted goes to the wardrobe instead.
/// </summary>
public sealed partial class UiDressingCatSequenceController : BaseUI
{
    public const int PetOrder = 37;
    const int FlightOrder = 80;
    const float SwellTime = 0.8f, RestTime = 0.3f, FadeTime = 0.3f, PillowTime = 0.5f, PuttingAwayTime = 0.5f;
    const float FlightTime = 2 * SwellTime + RestTime + FadeTime;

    static readonly LocalizedString newItems = new() { localizationKey = "ui/dressing_cat_sequence/new_items" };

    ItemView[] _itemViews = [];

    public required Node _background { get; init; }
    public required Node _itemViewParent { get; init; }
    public required CanvasGroup pillowGroup { get; init; }
    public required Canvas catPivotCanvas { get; init; }
    public required Node catPivot { get; init; }

    /// <summary>The place out of sight to which garments fly.</summary>
    public required Node clothFlyPoint { get; init; }

    public CancelOnClick CancelOnClick => Node.GetOrAdd<CancelOnClick>();

    /// <summary>A token for the animations, which a tap anywhere cancels.</summary>
    public CancellationToken AnimationCt => CancelOnClick.Token;

    public static UiDressingCatSequenceController Create() =>
        Helpers.CreateInstance<UiDressingCatSequenceController>(Footprint.CatDressingController)!;

    /// <summary>
    /// Plays to the end and destroys this screen, which gives the pet back. If the screen goes earlier, the caller goes
    /// on; if the caller does, the screen goes with it.
    /// </summary>
    public IEnumerator PlaySequence(SequenceContext context)
    {
        try
        {
            yield return StartRoutine(Celebrate(context));
        }
        finally
        {
            Node.Destroy();
        }
    }

    IEnumerator Celebrate(SequenceContext context)
    {
        CancelOnClick.Reset();
        pillowGroup.Alpha = 0;
        _background.Active = context.iconViewParams is { showOwnBackground: true };
        var patterns = Array.FindAll(context.itemViews, IsYetToBeKnitted);
        _itemViews = [.. context.itemViews.Except(patterns)];
        if (patterns.Length > 0)
        {
            yield return PutAway(patterns, context);
            if (_itemViews.Length == 0) yield break;
        }

        Item[] items = [.. _itemViews.Select(ItemOf).OfType<Item>()];
        Report(items, OnboardingAction.Start);

        yield return SetupCat(
            context.withAccessories, context.fakeWear, PetOrder, context.iconViewParams?.canvasOrder ?? 0);
        var look = context.iconViewParams ?? new AbilityViewParams { animationOrderDelta = true };
        look.changeFxLayer = true;
        TakeOrder(look);
        SetupCatParticles();
        Core.GetOrDefault<IMapScreen>()?.UpdateAvatarPet();

        int gain = items.Sum(static item => item.FashionPower);
        int total = Core.Get<Inventory>()?.FashionPowerAmount ?? 0, previous = total - gain;
        var opened = UserStats.CheckOpenedAbilities(previous, total);
        string caption = items is [var only] ? only.localizedName.value : newItems.value;
        var money = context.coinView.Alive();
        bool showsMoney = money is { Enabled: true };
        if (context.clothItemUi.Alive() is { } popup) HidePopup(popup);

        var hints = Core.Get<AbilityHintController>()!;
        // The hint needs a bar to count on; one of our own goes with this screen.
        var counter = money ?? CoinView.Prefab.Instantiate(Node);
        bool canContinue = false;
        hints.ShowFashionPowerHint(
            gain, caption, opened.Count > 0, counter, false, look, () => canContinue = true, AnimationCt);
        // Cut short, the hint would stay over the next screen for good.
        Node.Doomed += () =>
        {
            if (!canContinue) hints.View?.DestroyView();
        };
        if (ChooseFlyingView() is { } flying && context.flyView)
        {
            flying.Node.SetLayerRecursively("UI");
            StartRoutine(FlyViewRoutine(flying));
            yield return new WaitForSecondsCts(FlightTime, AnimationCt);
        }
        ShowCat();
        yield return Wait.For(() => canContinue);
        EngineLog.Info("UiDressingCatSequenceController canContinue");

        HideCat();
        foreach (var view in _itemViews) view.Alive()?.Node.Destroy();
        _itemViews = [];
        context.catCb.SafeInvoke();
        hints.HideFashionPowerHint(null, opened.Count > 0);
        _spawnedShineParticles.Alive()?.Node.Destroy();
        money.Alive()?.Node.Active = showsMoney;

        if (opened.Count > 0)
        {
            canContinue = false;
            hints.ShowAbility(opened, previous, () => canContinue = true);
            yield return Wait.For(() => canContinue);
        }
        Report(items, OnboardingAction.End);
    }

    /// <summary>The garment rises and swells, settles, and fades away.</summary>
    public IEnumerator FlyViewRoutine(ItemView? view)
    {
        if (!view.IsAlive()) yield break;
        yield return Rise(view);
        // Faded as a whole, or the layers of a knitted garment would show through each other.
        _itemViewParent.GetOrAdd<CanvasGroup>().FadeTo(0, FadeTime).WithCancellation(AnimationCt);
        yield return new WaitForSecondsCts(FadeTime, AnimationCt);
    }

    IEnumerator Rise(ItemView view)
    {
        const float rise = 100;
        Helpers.SetRendererLayerAndOrder(view.Node, DrawLayers.Popup, FlightOrder);
        var (holder, scale) = (_itemViewParent, view.Node.LocalScale);
        view.Node.SetParent(holder);
        // Gently: where it comes from, it may have been shown larger.
        view.Node.ScaleTo(scale, SwellTime).WithEase(Ease.InOutSine).WithCancellation(AnimationCt);
        view.Node.MoveLocalTo(Vector2.Zero, RestTime).WithEase(Ease.OutSine).WithCancellation(AnimationCt);

        var size = holder.LocalScale;
        holder.ScaleTo(size * 1.4f, SwellTime).WithEase(Ease.InOutSine).WithCancellation(AnimationCt);
        holder.MoveYTo(holder.Position.Y + rise, SwellTime).WithEase(Ease.OutQuart).WithCancellation(AnimationCt);
        yield return new WaitForSecondsCts(SwellTime, AnimationCt);
        holder.ScaleTo(size with { X = size.X * 1.1f }, SwellTime).WithEase(Ease.InOutSine)
            .WithCancellation(AnimationCt);
        yield return new WaitForSecondsCts(SwellTime + RestTime, AnimationCt);
    }

    /// <summary>Lets patterns rise one after the other, and fall off the screen. The pet stays as it is.</summary>
    IEnumerator PutAway(ItemView[] patterns, SequenceContext context)
    {
        if (context.clothItemUi.Alive() is { } popup) HidePopup(popup);
        var (place, size) = (_itemViewParent.LocalPosition, _itemViewParent.LocalScale);
        foreach (var pattern in patterns)
        {
            if (!pattern.IsAlive()) continue;
            yield return Rise(pattern);
            AudioAssistant.Shot("SugarFlyToMiddle");
            yield return pattern.Node.MoveTo(clothFlyPoint.Position, PuttingAwayTime).WithEase(Ease.InSine);
            pattern.Node.Destroy();
            (_itemViewParent.LocalPosition, _itemViewParent.LocalScale) = (place, size);
        }
        if (_itemViews.Length > 0) yield break;
        context.coinView.Alive()?.Node.Active = true;
        context.catCb.SafeInvoke();
    }

    static Item? ItemOf(ItemView view) => view.Model ?? Core.Get<ItemDB>()?.GetItemSafe(view.itemModelGuid);

    static bool IsYetToBeKnitted(ItemView view) =>
        ItemOf(view) is { } item && Core.Get<Inventory>()?.IsYetToBeKnitted(item) == true;

    static void Report(Item[] items, OnboardingAction action) => Core.GetOrDefault<IOnboardingAnalyticsTracker>()
        ?.TrackWearClothes(items.FirstOrDefault()?.GetAnalyticsId() ?? "", action);

    static void HidePopup(ClothItemUI popup)
    {
        CoinView.Current?.Node.SetParent(CoinView.CoinsRoot);
        popup.HidePopUpWithBg();
        popup.BlockCrossBtn();
    }

    void TakeOrder(AbilityViewParams look)
    {
        Helpers.SetRendererLayerAndOrder(Node, look.animationLayer, look.animationOrder, look.animationOrderDelta);
        Helpers.SetCanvasLayerAndOrder(canvas, look.canvasLayer, look.canvasOrder, look.canvasOrderDelta);
        // Whatever orders the caller asks for, the cushion lies under the pet.
        int pet = _catView.GetViewParams().sortingIndex;
        Helpers.SetCanvasLayerAndOrder(
            catPivotCanvas, look.animationLayer, Math.Min(catPivotCanvas.SortingOrder, pet - 1));
    }

    /// <summary>The first that has something to show; the others go out of sight.</summary>
    ItemView? ChooseFlyingView()
    {
        var flying = Array.Find(_itemViews, static view => view.HasActiveChildren());
        foreach (var view in _itemViews)
            if (view != flying) view.Node.Position = clothFlyPoint.Position;
        return flying;
    }
}
