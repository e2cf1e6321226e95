namespace Purlpaws;

/// <summary>Stretches its object across, as wide as the rectangle above it is.</summary>
public sealed class ScaleUiToWidth : Component
{
    const float _baseWidth = 1536, _baseScale = 2;

    public void UpdateScale()
    {
        if (Node.Parent?.Rect is { Width: > 0 } above)
            Node.LocalScale = new Vector2(above.Width / _baseWidth * _baseScale, 1);
    }

    protected override void OnCreate() => UpdateScale();

    // Layouts may have given the rectangle above another size since.
    protected override void OnStart() => UpdateScale();
}
