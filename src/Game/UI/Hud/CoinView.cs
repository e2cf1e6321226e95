using System.Globalization;
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>A currency's button on the bar, and the counter beside it.</summary>
public sealed record CurrencyButton(PriceType type, Button btn, TextProxy counter);

/// <summary>
/// The bar of counters along the top of a screen. Its numbers are <see cref="LiveLabel"/>s, which follow the inventory
/// by themselves. Screens make one of their own; popups borrow the <see cref="Current"/> one through a
/// <see cref="CoinViewLoan"/>.
/// </summary>
public sealed partial class CoinView : Component
{
    /// <summary>Seconds in which a counter runs up to a new amount.</summary>
    public const float AnimationUpdateTime = 0.5f;

    const float PulseScale = 1.5f, SwellTime = 0.25f, SettleTime = 0.35f;

    static CoinView? current, prefab;
    static Node? _coinsRoot;

    /// <summary>The counters to which money is on its way. They wait for it, whoever gives the bar back meanwhile.
    /// </summary>
    readonly HashSet<TextProxy> awaiting = [];

    bool _acceptInput = true;

    static CoinView() => Statics.OnReset(static () => (current, prefab, _coinsRoot) = (null, null, null));

    /// <summary>
    /// The bar that was made last, unless its maker has set the old one again. Null once it has gone, even if an older
    /// one is still there.
    /// </summary>
    public static CoinView? Current { get => current.Alive(); internal set => current = value; }

    /// <summary>The template's own bar, which is never seen; <see cref="Instantiate"/> it.</summary>
    public static CoinView Prefab => prefab = prefab.Alive() ?? ViewOf(Helpers.GetPrefab(Footprint.CoinsTopbar));

    /// <summary>Keeps the bar when the popup that it hangs in goes.</summary>
    public static Node CoinsRoot => _coinsRoot = _coinsRoot.Alive() ?? Kit.NewScreen("Coins Root", DrawLayers.UI).Node;

    /// <summary>The fashion power's button was pressed.</summary>
    public event Action? FpGuideOnClick;

    public required IReadOnlyList<CurrencyButton> btns { get; init; }
    public required Node buyCoinsHolder { get; init; }
    public required Node buyGemsHolder { get; init; }
    public required Node fashionPowerHolder { get; init; }
    public Node? couponsHolder { get; init; }

    // The places to which coins, gems and crowns fly.
    public required Node coinAnchor { get; init; }
    public required Node gemAnchor { get; init; }
    public required Node FashionPowerIconPos { get; init; }

    public required TextProxy _coinCount { get; init; }
    public required TextProxy _gemCount { get; init; }
    public required TextProxy _fashionPowerCount { get; init; }
    public TextProxy? _couponsCount { get; init; }
    public required Button _fpButton { get; init; }

    public required List<BlockableObject> blockObjs { get; init; }
    public required LayoutGroup layoutGroup { get; init; }
    public required Canvas canvas { get; init; }

    public static async Task<CoinView> GetPrefabAsync() =>
        prefab = prefab.Alive() ?? ViewOf(await Helpers.GetPrefabAsync(Footprint.CoinsTopbar));

    /// <summary>Called on the <see cref="Prefab"/>: a new bar along the top of its parent, or of the screen.</summary>
    public CoinView Instantiate(Node? parent = null) => Template.Of(Node).Create(parent).Get<CoinView>()!;

    /// <summary>Destroys the whole bar.</summary>
    public new void Destroy() => Node.Destroy();

    /// <summary>
    /// Whether the coins' counter follows the purse. Switch that off while a reward is still on its way to it.
    /// </summary>
    public void SetCoinLiveLabel(bool live) => SetLive(_coinCount, live);

    public void SetGemLiveLabel(bool live) => SetLive(_gemCount, live);

    public void SetFashionPowerLiveLabel(bool live) => SetLive(_fashionPowerCount, live);

    /// <summary>The counter leaves out what has been paid in but has yet to fly to it.</summary>
    public void HoldBack(PriceType currency, int amount)
    {
        if (amount <= 0 || ButtonOf(currency)?.counter is not { } counter) return;
        if (Core.Get<Inventory>()?.GetCurrencyItem(currency) is not { } purse) return;
        SetLive(counter, live: false);
        awaiting.Add(counter);
        counter.text = Kit.Digits(purse.quantity - amount);
        // A new bar may show the whole sum already, and must not be seen counting down.
        counter.Node.Get<RollingNumber>()?.Finish();
    }

    /// <summary>
    /// Flies coins or gems, which are paid already, from their gift box to their counter, which adds them as they
    /// land. Does nothing for other things.
    /// </summary>
    /// <param name="reward">Rides on the box until now, which has begun to give it away.</param>
    public void Fetch(Node reward, string? itemGuid, int amount, float time)
    {
        const float iconScale = 0.3f;
        bool isCoins = itemGuid == GuidHelper.CoinsGUID;
        if (!isCoins && itemGuid != GuidHelper.GemsGUID) return;
        HoldBack(isCoins ? PriceType.Coins : PriceType.Diamonds, amount);
        if (reward.Get<BoneFollower>() is { } ride)
        {
            // The box may have been shut until now: the back key doesn't wait until it has opened.
            ride.Follow();
            ride.Destroy();
        }
        reward.ScaleTo(reward.LocalScale * iconScale, time).WithEase(Ease.InQuad);
        reward.MoveTo((isCoins ? coinAnchor : gemAnchor).Position, time).WithEase(Ease.InBack)
            .Completed(() => reward.Active = false);
        // Also if the popup goes meanwhile.
        Tweens.After(time, () => SetLive(isCoins ? _coinCount : _gemCount, live: true)).LivingWith(this);
    }

    /// <summary>
    /// Shows a fashion power at once. It is the number from before a reward, and must not be seen counting down.
    /// </summary>
    public void ForceUpdateFashionPowerValue(int currentValue)
    {
        _fashionPowerCount.text = Kit.Digits(currentValue);
        _fashionPowerCount.Node.Get<RollingNumber>()?.Finish();
    }

    /// <summary>Adds to what a counter shows; it no longer follows the inventory.</summary>
    public void ChangeCounter(PriceType type, int count)
    {
        if (ButtonOf(type)?.counter is not { } counter) return;
        counter.Node.Get<LiveLabel>()?.update = false;
        counter.text = Kit.Digits(int.Parse(counter.text, CultureInfo.InvariantCulture) + count);
    }

    /// <summary>Every currency's button calls it. It does nothing: the game sells no money.</summary>
    public void UIOnAddClick(PriceType type) { }

    public void ShowCurrencyButtons(bool state)
    {
        foreach (var currency in btns) currency.btn.Interactable = state;
        buyCoinsHolder.Active = buyGemsHolder.Active = state;
    }

    public void EnableAllButtons() => buyCoinsHolder.Active = buyGemsHolder.Active = true;

    /// <summary>Whether the fashion power's button answers.</summary>
    public void SetInputEnabled(bool flag) => _acceptInput = flag;

    public CurrencyButton? ButtonOf(PriceType type) => btns.FirstOrDefault(currency => currency.type == type);

    public UIRect? GetGemRect() => ButtonOf(PriceType.Diamonds)?.btn.Node.Rect;

    protected override void OnCreate()
    {
        foreach (var currency in btns) currency.btn.Clicked += () => UIOnAddClick(currency.type);
        _fpButton.Clicked += () =>
        {
            if (_acceptInput) FpGuideOnClick.SafeInvoke();
        };
        PulseOnChange(_coinCount, buyCoinsHolder);
        PulseOnChange(_gemCount, buyGemsHolder);
        PulseOnChange(_fashionPowerCount, fashionPowerHolder);
        PulseOnChange(_couponsCount, couponsHolder);
        current = this;
        SetAnchor(Alignment);
    }

    static CoinView ViewOf(Template? template) =>
        template?.Original.Get<CoinView>() ?? throw new InvalidOperationException("The currency bar has no template");

    static bool IsLive(TextProxy counter) => counter.Node.Get<LiveLabel>() is { update: true, block: false };

    void SetLive(TextProxy counter, bool live)
    {
        if (live) awaiting.Remove(counter);
        if (counter.Node.Get<LiveLabel>() is not { } label) return;
        (label.update, label.block) = (live, !live);
        // Forced, because a number that was written by hand has to go even if the amount is still the same.
        if (live) label.UpdateLabel(force: true);
    }

    static void PulseOnChange(TextProxy? counter, Node? holder)
    {
        if (holder == null) return;
        counter?.Node.Get<LiveLabel>()?.onUpdate += _ =>
        {
            Tweens.Kill(counter);
            new Sequence()
                .Append(holder.ScaleTo(PulseScale, SwellTime).WithEase(Ease.InSine))
                .Append(holder.ScaleTo(1, SettleTime).WithEase(Ease.OutSine))
                .On(Clock.Unscaled).Id(counter).LivingWith(holder);
        };
    }
}
