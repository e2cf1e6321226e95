using static Sorrel.Utils.Utils;

namespace Purlpaws;

/// <summary>The border of the board's ground: edges along its open sides, and what joins them at the corners.
/// Tubes have no ground.</summary>
sealed class BoardFrame : Drawable
{
    readonly List<(Sprite Sprite, Matrix3x2 Place)> pieces = new();
    readonly List<int2> eyelets = new();
    readonly Sprite edge = Art.Get("board/edge"), outerCorner = Art.Get("board/corner_outer"),
        innerCorner = Art.Get("board/corner_inner"), eyelet = Art.Get("board/hole");

    public override Area LocalBounds =>
        Area.Around(Vector2.Zero, new Vector2(Slot.AllWidth, Slot.AllHeight) * ProjectParameters.SlotOffset)
            .Grown(edge.Size.X);

    protected override void OnCreate()
    {
        for (int x = 0; x < Slot.AllWidth; x++)
            for (int y = 0; y < Slot.AllHeight; y++)
                if (IsGround(new int2(x, y))) FrameCell(new int2(x, y));

        // These lie over the edges that meet there.
        for (int x = 0; x < Slot.AllWidth; x++)
            for (int y = 0; y < Slot.AllHeight; y++)
                if (!IsGround(new int2(x, y))) FrameHole(new int2(x, y));
    }

    protected override void Draw(Painter painter)
    {
        foreach (var (sprite, place) in pieces) painter.DrawPart(sprite, sprite.Size, place, Color);

        foreach (var hole in eyelets)
            painter.DrawPart(eyelet, eyelet.Size,
                Matrix3x2.CreateTranslation(Slot.PlaceOf(hole)), Color * GroundColorAround(hole));
    }

    /// <summary>An eyelet is cut out of the ground: when that darkens, it doesn't stay bright.</summary>
    static Color GroundColorAround(int2 hole)
    {
        Color Beside(Side side) => Slot.GetSlot(hole + side)?.look?.Ground.Color ?? Color.White;

        return Color.Lerp(Color.Lerp(Beside(Side.Left), Beside(Side.Right), 0.5f),
            Color.Lerp(Beside(Side.Top), Beside(Side.Bottom), 0.5f), 0.5f);
    }

    void FrameCell(int2 cell)
    {
        foreach (var side in straightSides)
            if (!IsGround(cell + side) && !IsEyelet(cell + side)) Add(edge, cell, side, Side.Left, outward: 1);
        foreach (var side in slantedSides)
        {
            if (!IsGround(cell + side) && !IsGround(cell + side.SideHorizontal())
                && !IsGround(cell + side.SideVertical()))
                Add(outerCorner, cell, side, Side.TopLeft, outward: 1);
        }
    }

    void FrameHole(int2 hole)
    {
        if (IsEyelet(hole))
        {
            eyelets.Add(hole);
            return;
        }
        foreach (var side in slantedSides)
            if (IsGround(hole + side.SideHorizontal()) && IsGround(hole + side.SideVertical()))
                Add(innerCorner, hole, side, Side.TopLeft, outward: -1);
    }

    /// <param name="drawnFor">The side that the art was drawn for.</param>
    /// <param name="outward">1: beyond the cell's border, -1: inside of it.</param>
    void Add(Sprite sprite, int2 cell, Side side, Side drawnFor, int outward)
    {
        var place = Matrix3x2.CreateRotation((side.SideToAngle() - drawnFor.SideToAngle()) * MathF.PI / 180);
        place.Translation = Slot.PlaceOf(cell)
            + (ProjectParameters.SlotOffset + outward * sprite.Size.X) / 2 * side.Step();
        pieces.Add((sprite, place));
    }

    /// <summary>A hole of one cell is only hemmed: framed, it would look like an obstacle.</summary>
    static bool IsEyelet(int2 cell) => Slot.GetSlot(cell) == null && straightSides.All(side => IsGround(cell + side));

    static bool IsGround(int2 cell) => Slot.GetSlot(cell) is { isTube: false };
}
