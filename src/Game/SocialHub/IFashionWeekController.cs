namespace Purlpaws;

/// <summary>Runs the weekly fashion contest.</summary>
public partial interface IFashionWeekController
{
    /// <summary>The weeks that are known, in order.</summary>
    IReadOnlyList<IFashionWeekData>? AllWeeks { get; }
}
