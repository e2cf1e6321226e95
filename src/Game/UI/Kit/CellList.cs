namespace Purlpaws;

/// <summary>
/// A list or a grid that scrolls through any number of items, with only as many cells as its window shows: a cell that
/// leaves at one end is filled anew for the other.
/// </summary>
/// <typeparam name="TCell">What the builder returns for a cell: whatever is needed to fill it.</typeparam>
public sealed class CellList<TCell> : ScrollView
{
    const float Gap = Theme.Space.Small;
    const int NoItem = -1;

    // Item i lies in cell i % cells.Count, so that scrolling leaves all that stay in view alone.
    readonly List<Cell> cells = new();
    Action<TCell, int> fill = static (_, _) => { };

    public required Func<UIRect, TCell> NewCell { get; init; }
    public required float CellHeight { get; init; }
    public int Columns { get; init; } = 1;

    /// <summary>The field that it lies in: place it by this.</summary>
    public UIRect Frame => Node.Parent!.Rect!;

    public int Count { get; private set; }

    float RowStep => CellHeight + Gap;

    /// <summary>How far the list can be scrolled.</summary>
    float Hidden => Math.Max(0, Content.Height - Viewport.Height);

    /// <summary>Shows these items, and stays where it is scrolled to. Call it again when they have changed.</summary>
    /// <param name="show">Sets all of a cell that can differ: the cell has shown another item before.</param>
    public void Show<T>(IEnumerable<T> items, Action<TCell, T> show)
    {
        var kept = items.ToArray();
        (Count, fill) = (kept.Length, (cell, index) => show(cell, kept[index]));
        Content.Height = (Count + Columns - 1) / Columns * RowStep + Gap;
        foreach (var cell in cells) cell.Index = NoItem;
        ScrollBy(0);
    }

    /// <summary>Brings an item as near to the middle of the window as the ends allow.</summary>
    public void ScrollTo(int index) =>
        ScrollBy(TopOf(index) + (CellHeight - Viewport.Height) / 2 - Content.AnchoredPosition.Y);

    protected override void OnFrame()
    {
        base.OnFrame();
        FillWindow();
    }

    void ScrollBy(float distance)
    {
        if (distance != 0) Stop();
        Content.AnchoredPosition = new Vector2(0, Math.Clamp(Content.AnchoredPosition.Y + distance, 0, Hidden));
        FillWindow();
    }

    float TopOf(int index) => Gap + index / Columns * RowStep;

    void FillWindow()
    {
        int needed = Math.Min(Count, ((int)MathF.Ceiling(Viewport.Height / RowStep) + 1) * Columns);
        while (cells.Count < needed) AddCell();

        int firstRow = (int)(Content.AnchoredPosition.Y / RowStep);
        int first = Math.Clamp(firstRow * Columns, 0, Math.Max(0, Count - cells.Count));
        for (int index = first; index < first + cells.Count; index++)
        {
            var cell = cells[index % cells.Count];
            cell.Rect.Node.Active = index < Count;
            if (index < Count && cell.Index != index) Give(cell, index);
        }
    }

    void AddCell()
    {
        TCell view = default!;   // Set inside the call below.
        var node = Templates.Build(() =>
        {
            var rect = new Node("Cell") { Layer = Node.Layer }.Add(new UIRect { Size = new(0, CellHeight) });
            view = NewCell(rect);
            return rect.Node;
        }, Content.Node);
        cells.Add(new Cell(node.Rect!, view));
    }

    void Give(Cell cell, int index)
    {
        cell.Index = index;
        float column = index % Columns;
        cell.Rect.AnchorMin = new Vector2(column / Columns, 1);
        cell.Rect.AnchorMax = new Vector2((column + 1) / Columns, 1);
        cell.Rect.SizeDelta = new Vector2(-Gap, CellHeight);
        cell.Rect.AnchoredPosition = new Vector2(0, -TopOf(index) - CellHeight / 2);
        fill(cell.View, index);
    }

    sealed class Cell(UIRect rect, TCell view)
    {
        public UIRect Rect => rect;
        public TCell View => view;
        public int Index { get; set; } = NoItem;
    }
}

public static partial class Kit
{
    /// <summary>A list as wide as its column, or with several columns a grid.</summary>
    /// <param name="newCell">Builds one cell in the rectangle that it is given.</param>
    public static CellList<TCell> AddCellList<TCell>(
        this IHasNode parent, string name, float height, float cellHeight, Func<UIRect, TCell> newCell, int columns = 1)
    {
        const float rim = 6, side = 19;
        var field = parent.AddInset(name, new(Theme.Sizes.BodyWidth, height)).FullWidth();
        var window = field.AddElement("Window", default, new TouchArea()).Fill(Edges.Of(0, rim));
        window.Node.Add(new RectMask());

        var content = window.AddRect("Content").WithPivot(Anchor.Top);
        (content.AnchorMin, content.AnchorMax) = (Anchor.TopLeft, Anchor.TopRight);
        (content.SizeDelta, content.AnchoredPosition) = (new Vector2(-2 * side, 0), Vector2.Zero);

        var list = window.Node.Add(new CellList<TCell>
        {
            Content = content,
            NewCell = newCell,
            CellHeight = cellHeight,
            Columns = columns,
        });
        field.AddScrollThumb(list);
        return list;
    }

    /// <summary>Gives a cell of a list a ground of paper, and makes that a row or a column.</summary>
    public static Stack AddTile(this UIRect cell, Axis along) =>
        cell.AddImage("Tile", Art.Get("ui/tile")).Fill().Node.Add(new Stack
        {
            Along = along,
            Spacing = along == Axis.Across ? Theme.Space.Small : Theme.Space.Tiny,
            Padding = Theme.Space.Small,
            Alignment = Anchor.Center,
        });
}
