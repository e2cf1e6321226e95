namespace Purlpaws.Analytic;

/// <summary>
/// Values that a caller wants in an event whose payload a logger builds. They travel under
/// <see cref="AnalyticHelper.EXTRA_GROUP_DATA_KEY"/>.
/// </summary>
public sealed record GroupDataExtraParams(params (string Key, object? Value)[]? Params);

public static class PayloadExtensions
{
    /// <summary>Takes over the <see cref="GroupDataExtraParams"/>, if the caller's data has any.</summary>
    public static void FillExtraParams(this Payload payload, Payload? eventData)
    {
        if (eventData?[AnalyticHelper.EXTRA_GROUP_DATA_KEY] is not GroupDataExtraParams { Params: { } extras }) return;
        foreach (var (key, value) in extras)
        {
            if (value is not Payload group || !payload.TryAddExistingPayloadParam(key, group))
                payload.AddValue(key, value);
        }
    }

    /// <summary>Merges the values into the group of that key; false if there is no such group.</summary>
    public static bool TryAddExistingPayloadParam(this Payload payload, string key, Payload value)
    {
        if (payload[key] is not Payload group) return false;
        group.AddPayload(value);
        return true;
    }

    /// <summary>Has the logger put the id of a live event into the group "eventData".</summary>
    internal static void AddEventId(this Payload payload, string key, string? id) =>
        payload[AnalyticHelper.EXTRA_GROUP_DATA_KEY] =
            new GroupDataExtraParams((AnalyticHelper.EVENT_GROUP_DATA_NAME, new Payload { [key] = id }));
}

public static class MonthlyCollectionAnalyticsExtension
{
    public static void AddMonthlyCollectionId(this Payload payload, string? mcId) =>
        payload.AddEventId(AnalyticHelper.MONTHLY_COLLECTION_ID, mcId);
}
