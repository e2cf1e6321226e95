namespace Purlpaws;

/// <summary>
/// On an element that keeps the finger off all that lies behind its view: it keeps the back key off that, too. The view
/// in front of it needs nothing else to get the key.
/// </summary>
public sealed class Cover : Component
{
    static readonly List<Node> met = new();

    /// <summary>
    /// The cover's view is leaving, or leads elsewhere: whatever is pressed now was meant for what has just been there.
    /// </summary>
    public bool IsLast { get; init; }

    /// <summary>Makes an element keep fingers and the back key off all below it, until it goes itself.</summary>
    internal static Node MakeLast(Node element)
    {
        element.Add(new TouchArea());
        element.Add(new Cover { IsLast = true });
        return element;
    }

    /// <summary>Whether any part of a view would meet a finger in the middle of the screen.</summary>
    internal static bool StopsFinger(Node view)
    {
        UIEvents.ElementsAt(Screen.Size / 2, met);
        return met.Exists(element => element.IsWithin(view));
    }

    /// <summary>The cover that stops a finger in the middle of the screen.</summary>
    internal static Cover? Topmost
    {
        get
        {
            UIEvents.ElementsAt(Screen.Size / 2, met);
            foreach (var element in met)
                if (element.Get<Cover>() is { IsActive: true } cover) return cover;
            return null;
        }
    }

    /// <summary>The view that gets the back key; null if nobody is to answer.</summary>
    internal IBackable? View => IsLast ? null : Node.GetAbove<IBackable>();

    /// <summary>The cover's view was opened during a lesson, or is one that lies above all others.</summary>
    internal bool IsOverLessons => Node.GetAbove<Canvas>()?.Root is { } view
        && (view.SortingLayer == DrawLayers.PopupTop || view.Floor > DrawLayers.LessonsFloor);

    /// <summary>Whether a handler is a part of the cover's own view.</summary>
    internal bool IsBehind(IBackable handler) => handler is Component part && part.Node.IsWithin(Node.Parent ?? Node);

    /// <summary>Notes the time, because what lies behind the cover can be seen only from now on.</summary>
    protected override void OnDisable() => Core.GetOrDefault<UIManager>()?.UncoveredSince = Time.Unscaled;
}

/// <summary>
/// Marks a view's cross. The back key does the same as the cross, so it waits until that can be pressed.
/// </summary>
sealed class WayOut : Component
{
    internal bool CanBePressed => Node.Get<Button>() is { IsUsable: true, Enabled: true }
        && Node.LocalScale.X >= 1 && !Tweens.IsRunning(Node) && (!CanvasGroup.Hides(Node) || LoadsOutOfSight);

    /// <summary>All of the view is hidden, not only its cross: whoever doesn't want to wait may leave.</summary>
    bool LoadsOutOfSight => Node.GetAbove<Canvas>() is { } part && CanvasGroup.Hides(part.Root.Node);
}
