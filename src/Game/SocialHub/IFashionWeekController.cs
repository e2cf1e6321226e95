namespace Purlpaws;

/// <summary>Runs the weekly fashion contest.</summary>
public partial interface IFashionWeekController : ISingleCoreControllerContract
{
    event Action? ActiveFashionWeekUpdated;

    bool CanCollectRewardsForPreviousWeek { get; }

    /// <summary>The week that runs now.</summary>
    IFashionWeekData? ActiveFashionWeek { get; }

    IFashionWeekData? NextFashionWeek { get; }
    IFashionWeekData? PreviousFashionWeek { get; }

    /// <summary>The weeks that are known, in order.</summary>
    IReadOnlyList<IFashionWeekData>? AllWeeks { get; }

    /// <summary>Whether the look meets the dress code of the week that runs now.</summary>
    bool CatLookPassWeekConditions(CatLook look);

    /// <summary>Every call opens a new guide.</summary>
    void ShowFashionPowerGuide() => FpGuideUI.Open(Footprint.FPGuideUi).Forget();
}
