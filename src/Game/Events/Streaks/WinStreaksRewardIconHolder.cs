namespace Purlpaws;

/// <summary>Stands for a streak's small gifts, which are drawn only when they are won: a heap of prize balls.</summary>
public sealed class WinStreaksRewardIconHolder : Component
{
    const string Heap = "win/prize_heap";
    const float CellSize = 200, PopupSize = 300;

    public required Node _shopIcon { get; init; }
    public required Node _popupIcon { get; init; }

    /// <summary>Small, for a cell in a list.</summary>
    public void SetupAsShopIcon() => (_shopIcon.Active, _popupIcon.Active) = (true, false);

    public void SetupAsPopupIcon() => (_shopIcon.Active, _popupIcon.Active) = (false, true);

    internal static WinStreaksRewardIconHolder Create(Node? parent) =>
        Templates.Build(Build, parent).Get<WinStreaksRewardIconHolder>()!;

    static Node Build()
    {
        var root = new Node(nameof(WinStreaksRewardIconHolder));
        var holder = root.Add(new WinStreaksRewardIconHolder
        {
            _shopIcon = root.AddImage("Small", Art.Get(Heap), new Vector2(CellSize)).Node,
            _popupIcon = root.AddImage("Large", Art.Get(Heap), new Vector2(PopupSize)).Node,
        });
        holder.SetupAsShopIcon();
        return root;
    }
}
