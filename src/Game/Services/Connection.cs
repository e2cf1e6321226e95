namespace Purlpaws;

/// <summary>
/// Whether the backend can be reached. A desktop game carries its backend with it, so there it always can.
/// </summary>
public sealed class Connection : SingleCoreController
{
    public bool IsConnected { get; internal set; } = true;

    public static bool CheckForInternetConnection() =>
        Core.Map<Connection, bool>(static connection => connection.IsConnected, false);
}
