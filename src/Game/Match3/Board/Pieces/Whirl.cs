namespace Purlpaws;

/// <summary>A portal as it is seen: it lies on a side of its cell, over the chips, and turns.</summary>
public sealed class Whirl : Drawable
{
    /// <summary>The speed of the turn, in radians a second.</summary>
    const float Speed = 0.7f;
    const float Scale = 0.9f, BeadScale = 0.24f, ShapeScale = 0.75f;

    /// <summary>Makes the whirl look flat, as if it were seen at an angle.</summary>
    static readonly Matrix3x2 flat = Matrix3x2.CreateScale(Scale, Scale * 0.42f);

    /// <summary>The colours by which the pairs of a board are told apart.</summary>
    internal static readonly string[] Pairs =
        ["yellow", "red", "green", "blue", "pink", "purple", "darkblue", "lemon"];

    Sprite? picture, bead, shape;
    Side side;

    public override Area LocalBounds => Area.Around(Vector2.Zero, new Vector2(2 * ProjectParameters.SlotOffset));

    /// <param name="pair">Above 0, both ends of a pair have a bead of the same colour, or its shape.</param>
    public void Show(bool isEntrance, Side at, int pair = 0)
    {
        picture = Art.Get(isEntrance ? "board/portal_in" : "board/portal_out");
        string? mark = pair > 0 ? Pairs[(pair - 1) % Pairs.Length] : null;
        (bead, shape) = mark == null ? (null, null) : (Art.Get("board/bead@" + mark), Art.Get("board/shapes/" + mark));
        side = at;
        Enabled = true;
    }

    protected override void Draw(Painter painter)
    {
        if (picture == null) return;
        var border = Matrix3x2.CreateTranslation(side.Step() * ProjectParameters.SlotOffset / 2);
        var lying = flat * Matrix3x2.CreateRotation((side.SideToAngle() + 90) * MathF.PI / 180) * border;
        painter.DrawPart(picture, picture.Size,
            Matrix3x2.CreateRotation((float)(-Time.Now * Speed % MathF.Tau)) * lying, Color);
        if (shape != null && ChipColorTag.IsExtraShapesEnabled)
            painter.DrawPart(shape, shape.Size * ShapeScale, border, Color);
        else if (bead != null) painter.DrawPart(bead, bead.Size * BeadScale, border, Color);
    }
}
