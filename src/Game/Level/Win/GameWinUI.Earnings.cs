using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

// The toy, the daily yarn and the coins come one below the other beside the pet, and are counted up. The card of an
// ability that adds to them hops onto them, and is gone when the number has grown.
public sealed partial class GameWinUI
{
    const float CountTime = 1, CardScale = 0.75f, CardTime = 1, HopTime = 0.35f;
    const int FlyingCoins = 6;

    /// <summary>The offset of an ability's card from a count: below the gift, in the next row.</summary>
    static readonly Vector2 cardOffset = new(50 - GiftCountX, -GiftRow);

    int _coinAmount, _extraCoinAmount, _dailyExtraCoinAmount, _dailyExtraYarnAmount, coinsShown, giftsShown;
    ChipColor _dailyExtraYarnColor;
    bool hasToy;

    /// <summary>Holds the toy, the daily yarn and the coins.</summary>
    public required UIRect reward { get; init; }

    public required CanvasGroup coin { get; init; }
    public required TextProxy coinText { get; init; }
    public required CanvasGroup dailyYarnObject { get; init; }
    public required TextProxy dailyYarnText { get; init; }

    /// <summary>The toy that was brought down in the level; off in all other levels.</summary>
    public required ToyProxy toyProxy { get; init; }

    bool HasCoinsReward => _coinAmount > 0 || _extraCoinAmount > 0 || _dailyExtraCoinAmount > 0;

    public void AddCoin(int count) => (_coinAmount, coinText.text) = (count, "");

    public void AddExtraCoin(int count) => _extraCoinAmount = count;

    public void ApplyDailyCoins(int count) => _dailyExtraCoinAmount = count;

    public void ApplyDailyYarn(int count, ChipColor color) =>
        (_dailyExtraYarnAmount, _dailyExtraYarnColor, dailyYarnText.text) = (count, color, "");

    public void AddToy() => hasToy = true;

    IEnumerator CoinAndYarnRewardSequence()
    {
        yield return Wait.Seconds(2);
        if (hasToy) ShowToy();
        if (_dailyExtraYarnAmount > 0) yield return ShowDailyYarn();
        if (!HasCoinsReward) yield break;

        GiveRow(coin);
        yield return coin.FadeTo(1, 0.5f);
        coin.Node.ScaleTo(1, 0.5f).WithEase(Ease.OutBack);
        yield return _coinAmount > 0 ? CountCoins(_coinAmount) : Wait.Seconds(0.5f);
        if (_extraCoinAmount > 0) yield return CountCoins(_extraCoinAmount, AbilityType.ExtraCoins);
        if (_dailyExtraCoinAmount > 0) yield return CountCoins(_dailyExtraCoinAmount, AbilityType.ExtraCoinsDaily);
    }

    void GiveRow(IHasNode gift)
    {
        // The third in a column of usual rows would lie on the basket.
        const float closeRow = 125;
        bool areThree = hasToy && _dailyExtraYarnAmount > 0 && HasCoinsReward;
        gift.Node.Rect!.At(0, -(areThree ? closeRow : GiftRow) * giftsShown++);
    }

    void ShowToy()
    {
        GiveRow(toyProxy);
        toyProxy.Node.Active = true;
        toyProxy.PopIn();
        AudioAssistant.Shot("PresentAppear");
    }

    IEnumerator ShowDailyYarn()
    {
        var yarn = Core.Get<Inventory>()?.GetCoil(_dailyExtraYarnColor);
        yield return RewardPictures.Place(
            yarn?.item, EItemPartViewMode.ChestView, dailyYarnObject.Node, GiftSize, DestroyToken, yarn);
        GiveRow(dailyYarnObject);
        dailyYarnObject.FadeTo(1, 0.2f);
        yield return dailyYarnObject.Node.ScaleTo(1, 0.5f).WithEase(Ease.OutBack);
        var card = ShowAbilityCard(AbilityType.ExtraYarnDaily, dailyYarnText);
        yield return Hop(card, dailyYarnObject);
        Count(dailyYarnText, 0, _dailyExtraYarnAmount).LivingWith(this);
        yield return Wait.Seconds(CountTime);
        card?.PopOut();
    }

    IEnumerator CountCoins(int amount, AbilityType? giver = null)
    {
        var card = giver is { } ability ? ShowAbilityCard(ability, coinText) : null;
        yield return Hop(card, coin);
        // They fly over all popups, so only while this screen is the one in front.
        if (_acceptInput && !isClaiming && !invitationPopup.IsAlive())
            Motions.Fly(Art.Get("ui/icon_coin"), _hidingStars ? _streakRoot : _cat.Node, coin, FlyingCoins);
        Count(coinText, coinsShown, coinsShown += amount).On(Clock.Unscaled).LivingWith(this);
        yield return Wait.Seconds(CountTime);
        AudioAssistant.Shot("CoinsReceived");
        Sparkle(coin.Node);
        card?.PopOut();
    }

    static IEnumerator Hop(PowerupAppearUI? card, IHasNode onto)
    {
        if (card == null) yield break;
        yield return Wait.Seconds(CardTime);
        card.Node.ScaleTo(CardScale / 2, HopTime);
        yield return card.Node.MoveTo(onto.Node.Position, HopTime).WithEase(Ease.InBack);
        onto.Pop();
    }

    static Tween Count(TextProxy text, int from, int to) =>
        Tweens.Count(from, to, CountTime, number => text.text = $"+{Kit.Digits(number)}");

    static PowerupAppearUI? ShowAbilityCard(AbilityType type, TextProxy over)
    {
        if (Core.GetOrDefault<Character>()?.currentStats.GetAbility(type) is not { } ability) return null;
        var card = Helpers.CreateInstance<PowerupAppearUI>(
            Footprint.PowerupAppearAnimation, over.Node.Position + cardOffset, over.Node.Rotation, over.Node);
        card?.Node.LocalScale = new Vector2(CardScale);
        card?.Setup(ability, showPaw: true);
        return card;
    }
}
