/*
 * Builds the plain widgets of the debug panel: a captioned button, and a grid of equal cells about
 * as wide as the screen.
 */
namespace Purlpaws;

/// <summary>The makers' own plain look.</summary>
static partial class DebugKit
{
    const float Gap = 8, RowHeight = 84;

    public static readonly TextStyle Text =
        new() { Size = 36, Color = Color.White, OutlineWidth = 0.12f, OutlineColor = Color.Black };

    static readonly TextStyle caption = new() { Size = 36, Color = Color.Black };

    /// <summary>
    /// The Button sits on the returned image's own node and the label in a child named "Caption";
    /// DebugPanelView finds them that way.
    /// </summary>
    public static Image AddDebugButton(this IHasNode parent, string title, Action? clicked = null)
    {
        var face = parent.AddImage(title, null, new(300, RowHeight));
        face.AddLabel("Caption", title, caption, Vector2.Zero).Fill(4).ReadsTags = false;
        face.Node.Add(new Button { Wired = clicked, Look = ControlLook.None });
        return face;
    }

    public static UIRect AddButtonGrid(this IHasNode parent, string name, int inRow)
    {
        const float width = Screen.Width - 2 * Theme.Space.Small;
        // For a width of 1000 and 4 in a row: (1000 - 24) / 4 - 1 = 243. Four cells and three gaps
        // take 996, just under the full width.
        var cell = new Vector2((width - (inRow - 1) * Gap) / inRow - 1, RowHeight);
        var grid = parent.AddGrid(name, new(width, 0), cell, new(Gap));
        grid.Node.Add(new SizeFitter { Width = false });
        return grid.Node.Rect!;
    }
}
