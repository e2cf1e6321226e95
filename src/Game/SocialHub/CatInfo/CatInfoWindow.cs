namespace Purlpaws;

/// <summary>Lists what another player's pet wears, and sells what the store has of it.</summary>
public sealed class CatInfoWindow : BaseUI
{
    /// <summary>Where the look was seen.</summary>
    public enum ScreenMode { Voting = 0, LeaderBoards = 1 }

    public static CatInfoWindow Show(CatLook look, ScreenMode mode) => throw new NotImplementedException();
}
