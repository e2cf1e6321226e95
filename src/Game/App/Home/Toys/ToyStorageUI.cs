/*
 * Shows the toys with their counts, passes taps to its owner, and plays the pet's clip and the
 * flight of coins when told to. A tap on a toy in stock raises onToyClick; ToyStorageController
 * takes the toy away, which can lead to AnimateReward, and then calls PlayWithToy. PlayRoutine and
 * RewardRoutine overlap: the first keeps isBusy set until the drawer is up again, and before that
 * waits for the second to clear ConsumingReward. FreePet leaves its undo in restorePet, which runs
 * after the clip or when the screen is disabled.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The open drawer: a place for each toy. It sinks out of the way while the pet plays.</summary>
public sealed partial class ToyStorageUI : AnimatedUI, IBackable
{
    /// <summary>
    /// A reward holds the drawer down for about 3.5: 0.5 to fade in, 1.5 to fly, 1 of rest and 0.5
    /// for the bar to leave.
    /// </summary>
    const float MoveTime = 0.5f, FadeTime = 0.5f, FlightTime = 1.5f, CounterRest = 1;
    const int CoinViewOrder = 20;

    /// <summary>Undoes what playing has changed about the pet.</summary>
    Action? restorePet;

    public event Action? onCloseClick;
    public event Action<ToysType>? onToyClick;

    public required UIRect root { get; init; }
    public required Button btnClose { get; init; }
    public required IReadOnlyDictionary<ToysType, ToyStorageItemUI> slots { get; init; }

    /// <summary>The reward, before it flies.</summary>
    public required CanvasGroup coinsCanvas { get; init; }

    public required TextProxy coinsCounter { get; init; }
    public required Node coinsPanelRoot { get; init; }

    public bool CanBack => !isBusy;
    public bool CanBackMore => false;

    public bool ConsumingReward { get; private set; }
    public bool isBusy { get; private set; }

    /// <summary>
    /// Asks to be closed, no more: the controller does it, and ignores the request while isBusy is
    /// set.
    /// </summary>
    public void Back() => onCloseClick.SafeInvoke();

    public void UpdateCount(IReadOnlyDictionary<ToysType, int> counts)
    {
        // Needs a slot for each toy in the counts; the template makes one for each value of
        // ToysType. A count of 0 shows as "x0" on a grey slot.
        foreach (var (toy, count) in counts)
        {
            slots[toy].counter.text = $"x{Kit.Digits(count)}";
            slots[toy].SetState(count > 0);
        }
    }

    public void PlayWithToy(ToysType toy)
    {
        if (isBusy) return;
        // Set before the routine starts, as the controller looks at it before it takes a toy: a
        // second tap then costs nothing.
        isBusy = true;
        StartRoutine(PlayRoutine(toy));
    }

    /// <param name="count">Coins that the player has got already.</param>
    public void AnimateReward(int count) => StartRoutine(RewardRoutine(count));

    protected override void OnCreate()
    {
        base.OnCreate();
        btnClose.Clicked += Back;
        foreach (var (toy, slot) in slots)
        {
            slot.onClick += () => AnalyticHelper.LogDynamicFtue($"tap_toy_{ToyStorageController.NameOf(toy)}");
            slot.onUse += () => onToyClick.SafeInvoke(toy);
        }
        SetContent().Forget();
    }

    /// <summary>The pet is shared, and goes on to the next screen.</summary>
    protected override void OnDisable() => RestorePet();

    async Task SetContent()
    {
        foreach (var (toy, slot) in slots)
        {
            // The pictures come one after another, and the drawer may be destroyed meanwhile, so
            // each slot is checked after its wait.
            var picture = await ToyProxy.PictureOf(toy);
            slot.Alive()?.SetSprite(picture);
        }
    }

    IEnumerator PlayRoutine(ToysType toy)
    {
        // The root is switched off, not the screen: this component and the reward's row are on the
        // screen and carry on.
        root.SlideYTo(-Height, MoveTime).Completed(() => root.Node.Active = false);
        if (Core.GetOrDefault<CatView>() is { catSpineView: { } figure } pet)
        {
            var (clip, sound) = toy switch
            {
                ToysType.BowTie => ("PLAY_TOY_BOW", "Toy-playWithBow"),
                ToysType.Comb => ("PLAY_TOY_COMB", "Toy-playWithBrush"),
                _ => ("PLAY_TOY_RATTLE", "Toy-playWithBall"),
            };
            // Comes before the ears are changed for the comb, because it notes their present
            // settings for the undo.
            FreePet(pet, figure);
            if (toy == ToysType.Comb)
            {
                figure.ShowEars(HideEar.ShowAll);
                figure.ProcessEarsAnimationSetting(DisableEarsAnimation.None);
                yield return null;
            }
            pet.StopCatAnimation();
            AudioAssistant.Shot(sound);
            yield return figure.anim.Play(clip);
            RestorePet();
        }
        // Passes at once if no reward is being shown, also when RewardRoutine gave up for want of
        // a UIManager.
        yield return Wait.While(() => ConsumingReward);
        AnalyticHelper.LogDynamicFtue($"use_toy_{ToyStorageController.NameOf(toy)}");
        // Without a pet or a reward this is reached before the slide down ends. Were that slide
        // left running, its completion would switch the root off again.
        Tweens.Kill(root.Node);
        root.Node.Active = true;
        yield return root.SlideYTo(0, MoveTime);
        isBusy = false;
    }

    /// <summary>
    /// Prepares the pet to play: nothing else moves it meanwhile, and nothing that it wears is in the way.
    /// </summary>
    void FreePet(CatView pet, CatSpineView figure)
    {
        // Ears and touch go back to what they were, so a pet that was deaf to touch before stays
        // so. The bone mode and the accessories go back to fixed values.
        var (hidden, held, wasDeaf) = (figure.HideEarsParams, figure.DisabledEarsAnimations, pet.DisableTouchReactions);
        pet.DisableTouchReactions = true;
        figure.SetMode(BoneMode.Follow);
        FadeAccessories(0);
        restorePet = () =>
        {
            // The undo can also run from OnDisable, when the pet itself may be gone.
            if (!pet.IsAlive() || !figure.IsAlive()) return;
            figure.ShowEars(hidden);
            figure.ProcessEarsAnimationSetting(held);
            figure.SetMode(BoneMode.Override);
            pet.DisableTouchReactions = wasDeaf;
            FadeAccessories(1);
        };

        void FadeAccessories(float alpha)
        {
            foreach (var picture in pet.accessoryAnchorPoint.GetAllBelow<SpriteRenderer>())
                picture.FadeTo(alpha, FadeTime);
        }
    }

    void RestorePet()
    {
        restorePet?.Invoke();
        restorePet = null;
    }

    IEnumerator RewardRoutine(int count)
    {
        if (Core.Get<UIManager>() is not { } ui) yield break;
        ConsumingReward = true;
        coinsCounter.text = $"+{Kit.Digits(count)}";
        var bar = CoinView.Prefab.Instantiate(coinsPanelRoot);
        bar.ApplySetupFlags(CoinView.Setups.Coins);
        bar.SetAnchor(CoinView.Anchor.Toys);
        bar.SetProperties(new CoinViewProperties(canvas!, enabled: true) { sortingOrder = CoinViewOrder });
        // The player has these coins already, so the bar is told to hold them back; its label goes
        // live when the flight lands.
        bar.HoldBack(PriceType.Coins, count);
        ui.ShowHideCoinView(AnimDirection.down, MoveTime, coinView: bar);

        yield return coinsCanvas.FadeTo(1, FadeTime);
        coinsCanvas.FadeTo(0, FadeTime);
        ui.CoinFXFlyAnim(coinsCanvas.Node.Position, bar.coinAnchor.Position, FlightTime, () =>
        {
            if (!bar.IsAlive()) return;
            bar.SetCoinLiveLabel(true);
            ui.ShowHideCoinView(AnimDirection.top, MoveTime, () => ConsumingReward = false, forceDestroy: true, bar,
                delay: CounterRest);
        });
    }
}
