namespace Purlpaws;

/// <summary>Shows one of the pictures that a figure is made of; nothing if the figure has none of that name.</summary>
public sealed class SpineAtlasImage : RawImage
{
    public SkeletonData? _atlasAsset { get; init; }

    /// <summary>The picture's name, with or without its folder.</summary>
    public string _regionName { get; init; } = "";

    public Sprite? mainTexture => Texture ??= FindRegion();

    public void SetNativeSize()
    {
        if (mainTexture is not { } picture || Node.Rect is not { } rect) return;
        rect.AnchorMax = rect.AnchorMin;
        rect.Size = Vector2.Round(picture.Size);
    }

    protected override void OnStart() => Texture = mainTexture;

    Sprite? FindRegion() =>
        _atlasAsset?.ArtNames.FirstOrDefault(art => $"/{art}".EndsWith($"/{_regionName}", StringComparison.Ordinal))
            is { } name ? Art.Get(name) : null;
}
