namespace Purlpaws;

public sealed partial class FashionHutLobbyUI : BaseUI
{
    /// <summary>Also the place of each on the strip that slides.</summary>
    public enum HutTabs { None = -2, Shop = -1, Entrance = 0, Voting = 1 }
}
