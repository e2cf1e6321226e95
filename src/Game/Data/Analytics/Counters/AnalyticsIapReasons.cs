namespace Purlpaws;

/// <summary>
/// Why the player is about to buy something. Each screen sets it on the way to a purchase, and a popup that doesn't
/// know who has opened it asks here. A reason that comes from a lack (a deficit) goes before the standing reason of
/// the shop, for five minutes.
/// </summary>
public static class AnalyticsIapReasons
{
    // The common reasons.
    public const string Init_Unknown = nameof(Init_Unknown);
    public const string Init_Shop = nameof(Init_Shop);
    public const string Init_BuySC = nameof(Init_BuySC);
    public const string Init_BuyGems = nameof(Init_BuyGems);

    // The deficit reasons.
    public const string Init_BuyPreBooster = nameof(Init_BuyPreBooster);
    public const string Init_BuyMoves = nameof(Init_BuyMoves);
    public const string Init_BuyPowerups = nameof(Init_BuyPowerups);
    public const string Init_BuyYarn = nameof(Init_BuyYarn);
    public const string Init_BuyClothes = nameof(Init_BuyClothes);
    public const string Init_BuyCat = nameof(Init_BuyCat);
    public const string Init_FastKnit = nameof(Init_FastKnit);
    public const string Init_HUDicon = nameof(Init_HUDicon);
    public const string Init_OfferPopup = nameof(Init_OfferPopup);
    public const string Init_FWShop = nameof(Init_FWShop);
    public const string Init_YarnOffer = nameof(Init_YarnOffer);
    public const string Init_Knit = nameof(Init_Knit);
    public const string Init_Use_Boost = nameof(Init_Use_Boost);
    public const string Init_Play = nameof(Init_Play);
    public const string Init_MC = nameof(Init_MC);
    public const string Init_MCF = nameof(Init_MCF);

    const int ReasonOutDateTimeSec = 300;

    static readonly DateTime minOffset = DateTime.MinValue.AddSeconds(ReasonOutDateTimeSec);

    /// <summary>When the <see cref="DeficitReason"/> was set.</summary>
    static DateTime ReportTime;

    static string? DeficitReason, CommonReason;

    static AnalyticsIapReasons() =>
        Statics.OnReset(static () => (ReportTime, DeficitReason, CommonReason) = (default, null, null));

    /// <param name="clearDeficit">A common reason holds at once.</param>
    public static void Set(string? reason, bool clearDeficit = false)
    {
        if (reason is not (Init_Shop or Init_BuySC or Init_BuyGems or Init_Unknown))
        {
            (DeficitReason, ReportTime) = (reason, UnbiasedTime.Now);
            return;
        }
        CommonReason = reason;
        if (clearDeficit) ClearDeficitReason();
    }

    public static string Get()
    {
        string? reason = UnbiasedTime.Now < ReportTime.AddSeconds(ReasonOutDateTimeSec) ? DeficitReason : CommonReason;
        return string.IsNullOrEmpty(reason) ? Init_Unknown : reason;
    }

    public static void ClearDeficitReason()
    {
        if (ReportTime > minOffset) ReportTime = ReportTime.AddSeconds(-ReasonOutDateTimeSec);
    }
}
