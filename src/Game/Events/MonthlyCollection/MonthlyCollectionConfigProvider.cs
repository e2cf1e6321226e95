/*
 * Loads the collection document when the controller is registered and keeps the copy handed over
 * last, since each callback overwrites Config.
 */
using Purlpaws.MonthlyCollection.Data;

namespace Purlpaws.MonthlyCollection;

public interface IMonthlyCollectionConfigProvider : ISingleCoreControllerContract
{
    bool IsReady { get; }
    MonthlyCollectionConfig? Config { get; }
}

/// <summary>Has the document: first a stored copy, then the newest.</summary>
public sealed class MonthlyCollectionConfigProvider
    : SingleCoreController<IMonthlyCollectionConfigProvider>, IMonthlyCollectionConfigProvider
{
    /// <summary>
    /// A document alone is not enough: which lists are running depends on server time, so the clock
    /// must be synced too.
    /// </summary>
    public bool IsReady => Config != null && UnbiasedTime.Synced;
    public MonthlyCollectionConfig? Config { get; private set; }

    protected override void OnRegister() =>
        new MonthlyCollectionDataSource().LoadDto(document => Config = document, null);
}

public sealed class MonthlyCollectionDataSource()
    : BaseConfigLoader<MonthlyCollectionConfig>("MonthlyCollection", ServerApi.LocalMonthlyCollectionConfig)
{
    protected override string GetCdnConfigPath() => ServerApi.MonthlyCollectionConfigUrl.value;
}
