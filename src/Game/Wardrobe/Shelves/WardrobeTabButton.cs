/*
 * Stacks two backgrounds under an icon and shows one of them, depending on whether the tab is
 * selected. AddTo hides neither, so SetSelected has to be called once to settle the look. A click
 * only reaches the listeners; the pocket doesn't select itself.
 */
namespace Purlpaws;

/// <summary>A felt pocket on the rail, which opens a tab and counts what is new on it.</summary>
public sealed class WardrobeTabButton : Component
{
    public required Node _selected { get; init; }
    public required Node _unselected { get; init; }
    public required Button _button { get; init; }
    public required Badge _newBadge { get; init; }

    /// <summary>
    /// Listeners add up: a second call doesn't replace the first.
    /// </summary>
    public void AddListener(Action listener) => _button.Clicked += listener;

    public void SetSelected(bool selected)
    {
        // Has to read the old state before the next line overwrites it. Selecting a tab again, or
        // one that is out of sight, gives no nudge.
        if (selected && !_selected.Active && Node.ActiveInHierarchy) this.Nudge();
        (_selected.Active, _unselected.Active) = (selected, !selected);
        _button.ShowTaken(selected);
    }

    public void SetNewCount(int count) => _newBadge.Show(count);

    internal static WardrobeTabButton AddTo(IHasNode rail, Wardrobe.WardrobeTabType type, string icon)
    {
        var pocket = rail.AddElement($"Tab {type}", new(196, 216), new TouchArea()).WithPivot(Anchor.Top);
        var unselected = pocket.AddOrnament("Unselected", "wardrobe/tab").Fill();
        var selected = pocket.AddOrnament("Selected", "wardrobe/tab_selected").Fill();
        pocket.AddOrnament("Icon", icon, new(132)).At(0, -12);
        return pocket.Node.Add(new WardrobeTabButton
        {
            _selected = selected.Node,
            _unselected = unselected.Node,
            _button = pocket.Node.Add(new Button()),
            _newBadge = pocket.AddBadge().At(Anchor.BottomRight, 4, 30),
        });
    }
}
