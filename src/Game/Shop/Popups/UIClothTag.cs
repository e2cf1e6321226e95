namespace Purlpaws;

/// <summary>A sewn-in label with one of a garment's styles.</summary>
public sealed class UIClothTag : Component
{
    public const float MaxWidthDefault = 265;

    public required TextProxy _text { get; init; }
    public required Image BackgroundImage { get; init; }

    public static UIClothTag AddTo(IHasNode parent)
    {
        var label = parent.AddOrnament("Cloth Tag", "wardrobe/label", new(160, 84));
        var words = label.MakeStack(Axis.Across, 0, new Edges(26, 26, 0, 4)).AddText("Words", "", Theme.Tip);
        return label.Node.Add(new UIClothTag { _text = words, BackgroundImage = label });
    }

    public void Setup(long tag)
    {
        string key = ClothTagSettings.GetTagKey(tag);
        // The settings hand out the text itself, so there is nothing left to look up.
        if (key == "") EngineLog.Warning($"Value for tag localization key '{key}' of tag '{tag}' not found!");
        else _text.text = key;
        SetVisibility(key != "");
    }

    public void SetVisibility(bool isVisible) => Node.Active = isVisible;

    /// <summary>A wider label is cut down to that, and its text shrinks.</summary>
    public void TryLimitSize(float maxWidth)
    {
        var rect = Node.Rect!;
        UILayout.RunNow(rect);
        if (rect.Width <= maxWidth) return;
        Node.Get<SizeFitter>()?.Width = false;
        rect.Width = maxWidth;
    }
}
