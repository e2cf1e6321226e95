namespace Purlpaws;

/// <summary>Four pictures, one for each side of a cell, of which an obstacle shows those that it needs.</summary>
public sealed class SideRenderer : Component
{
    public required SpriteRenderer left { get; init; }
    public required SpriteRenderer right { get; init; }
    public required SpriteRenderer top { get; init; }
    public required SpriteRenderer bot { get; init; }

    /// <summary>The pictures that are shown, in the order in which they were enabled.</summary>
    public List<SpriteRenderer> activeRenderers { get; } = new(4);

    public void Reset()
    {
        activeRenderers.Clear();
        left.Enabled = right.Enabled = top.Enabled = bot.Enabled = false;
    }

    /// <summary>Shows the picture of a side; null for a corner.</summary>
    public SpriteRenderer? EnableSide(Side side)
    {
        var picture = side switch
        {
            Side.Top => top,
            Side.Bottom => bot,
            Side.Right => right,
            Side.Left => left,
            _ => null,
        };
        if (picture is not { Enabled: false }) return picture;
        picture.Enabled = true;
        activeRenderers.Add(picture);
        return picture;
    }

    protected override void OnCreate() => Reset();
}
