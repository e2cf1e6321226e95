namespace Purlpaws;

// For those who work on the balancers: cells marked in colour.
public static partial class M3Helper
{
    const string ColorizerName = "colorizer_";

    /// <summary>Lays a colour over the ground of a cell; a shade if none is given.</summary>
    public static void ColorizeSlot(Slot? slot, Color? color = null, string namePart = "")
    {
        if (slot?.look is not { } look) return;
        new Node(ColorizerName + namePart, slot.Node).Add(new SpriteRenderer
        {
            Sprite = look.Ground.Sprite, Color = color ?? new Color(0, 0, 0, 0.3f),
            SortingLayer = DrawLayers.Slots, SortingOrder = look.Ground.SortingOrder + 1,
        });
    }

    public static void ClearColorizer(int2 coord)
    {
        foreach (var picture in Slot.GetSlot(coord)?.Node.GetAllBelow<SpriteRenderer>() ?? [])
            if (picture.Node.Name.StartsWith(ColorizerName, StringComparison.Ordinal)) picture.Node.Destroy();
    }
}
