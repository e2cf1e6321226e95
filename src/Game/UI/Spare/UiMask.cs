namespace Purlpaws;

/// <summary>Cuts one picture to the rectangle of a mask, which need not be above it.</summary>
public sealed class UiMask : Component
{
    Canvas? _rootCanvas;
    UIRect? _maskRectTransform;

    public Drawable? _canvasRendererToClip { get; set; }

    public void Initialize(Drawable? targetRenderer, Canvas? rootCanvas, UIRect? maskRectT)
    {
        _canvasRendererToClip = targetRenderer;
        Initialize(rootCanvas, maskRectT);
    }

    public void Initialize(Canvas? rootCanvas, UIRect? maskRectT)
    {
        if (rootCanvas == null || maskRectT == null || _canvasRendererToClip == null)
        {
            EngineLog.Error("Can't initialize UiMask. Some or all of the components are null");
            return;
        }
        (_rootCanvas, _maskRectTransform) = (rootCanvas, maskRectT);
        UpdateTargetClippingRect();
    }

    /// <summary>Call this after the mask has moved or changed its size.</summary>
    public void UpdateTargetClippingRect()
    {
        if (_rootCanvas.IsAlive() && _maskRectTransform.IsAlive())
            _canvasRendererToClip?.Clip = _maskRectTransform.RectRelativeTo(_rootCanvas.Node);
    }
}

/// <summary>Sets the <see cref="UiMask"/> beside it to its object's picture and the nearest mask above.</summary>
public sealed class UiMaskAutoIniter : Component
{
    protected override void OnStart() => Node.Get<UiMask>()?.Initialize(
        Node.Get<Drawable>(), Node.GetAbove<Canvas>()?.Root, Node.GetAbove<RectMask>()?.Node.Rect);
}
