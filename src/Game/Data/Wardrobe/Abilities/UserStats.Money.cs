using Purlpaws.Abilities;

namespace Purlpaws;

// What the passive abilities earn and save.
public sealed partial class UserStats
{
    /// <summary>Hours; a little less than a day, for those who play at about the same time each day.</summary>
    public const float DailyRewardsResetTime = 23.5f;

    /// <summary>The coins that an ability adds to every win.</summary>
    public int ExtraCoins => TryGetModifier(AbilityType.ExtraCoins);

    public int ExtraCoinsDailyAmount => TryGetModifier(AbilityType.ExtraCoinsDaily);
    public int ExtraYarnDailyAmount => TryGetModifier(AbilityType.ExtraYarnDaily);

    public bool EligibleForDailyCoins =>
        HasPassive(AbilityType.ExtraCoinsDaily) && IsDue(PlayerSave.Important.dailyCoinsRecivedTime);
    public bool EligibleForDailyYarn =>
        HasPassive(AbilityType.ExtraYarnDaily) && IsDue(PlayerSave.Important.dailyYarnRecivedTime);

    public bool HasMovesDiscount => HasPassive(AbilityType.ExtraMovesDiscount);
    public bool HasPinDiscount => HasPassive(AbilityType.PinsDiscount);
    public bool HasMulticolorDiscount => HasPassive(AbilityType.RainbowDiscount);
    public bool HasThreadsDiscount => HasPassive(AbilityType.ThreadDiscount);
    public bool HasClothDiscount => HasPassive(AbilityType.ClothesDiscount);
    public bool HasPawBoosterDiscount => HasPassive(AbilityType.PawBoosterDiscount);

    // Per cent off; 0 without the ability.
    public int MovesDiscountAmount => TryGetModifier(AbilityType.ExtraMovesDiscount);
    public int PinDiscountAmount => TryGetModifier(AbilityType.PinsDiscount);
    public int MulticolorDiscountAmount => TryGetModifier(AbilityType.RainbowDiscount);
    public int ThreadsDiscountAmount => TryGetModifier(AbilityType.ThreadDiscount);
    public int ClothDiscountAmount => TryGetModifier(AbilityType.ClothesDiscount);
    public int PawBoosterDiscountAmount => TryGetModifier(AbilityType.PawBoosterDiscount);

    // These only note the time: the caller pays and saves.
    public void WithdrawDailyExtraCoins() => PlayerSave.Important.dailyCoinsRecivedTime = UnbiasedTime.Now;
    public void WithdrawDailyExtraYarn() => PlayerSave.Important.dailyYarnRecivedTime = UnbiasedTime.Now;

    public static bool HasBoosterDiscount(BoosterType booster) => Current.HasPassive(DiscountOn(booster));

    public static int GetBoosterDiscountAmount(BoosterType booster) => Current.TryGetModifier(DiscountOn(booster));

    /// <summary>The ability that makes that booster cheaper.</summary>
    public static AbilityType DiscountOn(BoosterType booster) => booster switch
    {
        BoosterType.Pin => AbilityType.PinsDiscount,
        BoosterType.Basket => AbilityType.RainbowDiscount,
        BoosterType.PawBooster => AbilityType.PawBoosterDiscount,
        _ => AbilityType.None,
    };

    static bool IsDue(DateTime lastPaid) => UnbiasedTime.Now.Since(lastPaid).TotalHours >= DailyRewardsResetTime;
}
