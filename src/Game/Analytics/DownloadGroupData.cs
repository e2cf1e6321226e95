namespace Purlpaws;

public enum EAnalyticDowloadType
{
    launch = 0,
    content = 1,
    config = 2,
}

public enum ELevelResultName
{
    abandon = 0,
    fail = 1,
    complete = 2,
}

/// <summary>One step of a download, as the analysts hear of it.</summary>
public sealed class DownloadGroupData
{
    /// <summary>The <see cref="order"/> of the next step that starts.</summary>
    public static int globalOrder;

    public string name = "";
    public long seconds;
    public int order;

    /// <summary>In UTC.</summary>
    public DateTime startTime;
}
