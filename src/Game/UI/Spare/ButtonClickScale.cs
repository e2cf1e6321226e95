namespace Purlpaws;

/// <summary>Shrinks what isn't a control of its own while it is pressed.</summary>
public sealed class ButtonClickScale : Component, IPointerDown, IPointerUp
{
    static readonly Vector2 _downScale = new(0.8f);
    const float _duration = 0.1f;

    /// <summary>The size at rest, as it was before the first press.</summary>
    Vector2? _returnScale;

    public void OnPointerDown(PointerEvent pointer)
    {
        _returnScale ??= Node.LocalScale;
        ScaleTo(_downScale, Ease.InBack);
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (_returnScale is { } rest) ScaleTo(rest, Ease.OutBack);
    }

    void ScaleTo(Vector2 scale, Ease ease)
    {
        Tweens.Kill(Node, complete: true);
        Node.ScaleTo(scale, _duration).WithEase(ease);
    }
}
