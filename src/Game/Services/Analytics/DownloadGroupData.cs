namespace Purlpaws.Analytic.Data;

/// <summary>One step of a download.</summary>
public sealed class DownloadGroupData : IPayload
{
    /// <summary>The <see cref="order"/> of the next step that starts.</summary>
    public static int globalOrder;

    public string name = "";
    public long seconds;
    public int order;

    /// <summary>The start in UTC.</summary>
    public DateTime startTime;

    public Payload ToPayload() => new() { ["name"] = name, ["seconds"] = seconds, ["order"] = order };
}
