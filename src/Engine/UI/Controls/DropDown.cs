namespace Purlpaws.Engine;

/// <summary>Shows one of several options; a click opens the list of all.</summary>
public class DropDown : Control, IPointerClick
{
    const float Gap = 12;
    const int OverAll = 1000;

    IReadOnlyList<string> options = [];
    int value;
    Node? list;

    /// <summary>Shows the chosen option.</summary>
    public required Label Caption { get; init; }

    /// <summary>Builds the panel behind the open list.</summary>
    public required Func<IHasNode, Image> BuildPanel { get; init; }

    public required Func<IHasNode, string, Button> BuildRow { get; init; }

    /// <summary>The room between the panel's edge and the rows.</summary>
    public Edges Padding { get; set; }

    /// <summary>How high the open list gets before it scrolls.</summary>
    public float LongestList { get; set; } = 1000;

    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            options = value;
            SetSilently(this.value);
        }
    }

    /// <summary>The place of the chosen option.</summary>
    public int Value
    {
        get => value;
        set
        {
            int before = this.value;
            SetSilently(value);
            if (this.value != before) Changed?.Invoke(this.value);
        }
    }

    public event Action<int>? Changed;

    public event Action? Opened, Closed;

    public bool IsOpen => list.IsAlive();

    /// <summary>Chooses an option without telling anyone.</summary>
    public void SetSilently(int option)
    {
        value = Math.Clamp(option, 0, Math.Max(0, options.Count - 1));
        Caption.Text = value < options.Count ? options[value] : "";
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsActive && IsUsable) Open();
    }

    /// <summary>Opens the list over everything else on the canvas; a touch beside it closes it.</summary>
    public void Open()
    {
        if (IsOpen || options.Count == 0 || Node.Rect is not { } rect) return;
        var cover = AddCover();
        list = cover.Node;

        var panel = BuildPanel(cover);
        var scroll = panel.AddList("List", default);
        scroll.Fill(Padding);
        for (int i = 0; i < options.Count; i++)
        {
            int option = i;
            BuildRow(scroll.Content, options[i]).Wired = () => Choose(option);
        }
        UILayout.RunNow();
        float height = Math.Min(LongestList, scroll.Content.Height + Padding.Down);
        Screen.Fit(cover, () => PlaceBeside(rect, panel.Node.Rect!, height));
        Opened?.Invoke();
    }

    public void Close()
    {
        if (list == null) return;
        list.Alive()?.Destroy();
        list = null;
        Closed?.Invoke();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    void Choose(int option)
    {
        Close();
        Value = option;
    }

    /// <summary>Fills the screen above all that shares the control's canvas, so that
    /// no mask or group cuts the list.</summary>
    TouchArea AddCover()
    {
        var canvas = Node.GetAbove<Canvas>();
        while (canvas is { SortingLayer: null }) canvas = canvas.Node.Parent?.GetAbove<Canvas>();

        var cover = Node.Root.AddElement("Options", default, new TouchArea()).Fill();
        cover.Node.Layer = Node.Layer;
        cover.Node.Add(canvas?.InFront(OverAll) ?? new Canvas { SortingLayer = "Default", SortingOrder = OverAll });
        cover.Node.Add(new Button { Wired = Close, Look = ControlLook.None });
        return cover;
    }

    /// <summary>Places the list below the control, or above it where the screen ends.</summary>
    void PlaceBeside(UIRect rect, UIRect panel, float height)
    {
        var cover = panel.Node.Parent!;
        panel.Size = new Vector2(rect.Width, height);
        var lower = cover.ToLocal(rect.Node.FromLocal(new(rect.Local.Center.X, rect.Local.Bottom)));
        var upper = cover.ToLocal(rect.Node.FromLocal(new(rect.Local.Center.X, rect.Local.Top)));
        bool fitsBelow = lower.Y - Gap - height >= cover.Rect!.Local.Bottom;
        panel.Pivot = fitsBelow ? Anchor.Top : Anchor.Bottom;
        panel.Node.LocalPosition = fitsBelow ? lower - new Vector2(0, Gap) : upper + new Vector2(0, Gap);
    }
}
