namespace Purlpaws;

/// <summary>Lets a sprite mask cover the rectangle beside it, whatever size that takes.</summary>
public sealed class SpriteMaskUi : Component
{
    public required SpriteMask mask { get; init; }

    public void Fit()
    {
        if (mask.Sprite is { } sprite && Node.Rect is { } rect) mask.Node.LocalScale = rect.Size / sprite.Bounds.Size;
    }

    protected override void OnStart()
    {
        Node.Rect?.Resized += Fit;
        Fit();
    }

    protected override void OnDestroy()
    {
        Node.Rect?.Resized -= Fit;
    }
}
