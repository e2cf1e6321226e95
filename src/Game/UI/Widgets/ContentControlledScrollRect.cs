namespace Purlpaws;

/// <summary>
/// A long list whose cells hold their pictures only while they are in view, or close to it. Cells that merely rush by
/// load nothing.
/// </summary>
public sealed class ContentControlledScrollRect : ScrollView
{
    /// <summary>The frame of the first check. Before that the layout hasn't settled.</summary>
    const int FirstCheck = 6;

    const float FastestForLoading = 2449;

    int _checkCount;

    /// <summary>Marks the upper and the lower end of the part where cells are in view.</summary>
    public required Node topBorder { get; init; }
    public required Node bottomBorder { get; init; }

    public event Action? OnStartedDrag;

    /// <summary>Scrolls back to the top of the list.</summary>
    public void ResetPosition()
    {
        if (Horizontal) HorizontalPosition = 1;
        else VerticalPosition = 1;
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        OnStartedDrag.SafeInvoke();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (++_checkCount >= FirstCheck) CheckContent();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        foreach (var cell in Content.Node.Children)
            if (cell.Get<ContentController>() is { IsVisible: true } controller) controller.OnBecameInvisible();
    }

    void CheckContent()
    {
        float top = topBorder.Position.Y, bottom = bottomBorder.Position.Y;
        bool isSlow = Velocity.Length() < FastestForLoading;
        for (int i = 0; i < Content.Node.Children.Count; i++)
        {
            var cell = Content.Node.Children[i];
            if (cell.Get<ContentController>() is not { } controller) continue;

            bool isInside = cell.Position.Y < top && cell.Position.Y >= bottom;
            if (isInside && !controller.IsVisible) controller.OnBecameVisible();
            else if (isInside && isSlow) controller.RequestToLoad();
            else if (!isInside && controller.IsVisible) controller.OnBecameInvisible();
        }
    }
}
