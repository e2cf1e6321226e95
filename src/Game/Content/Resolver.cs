namespace Purlpaws.DLC;

/// <summary>Brings the game's content into a usable state.</summary>
public sealed partial class Resolver : Component
{
    public enum Status
    {
        None = 0,
        Init = 1,
        DownloadRequiredContent = 5,
        PreloadContent = 6,
        CompleteAll = 7,
    }
}
