using SkiaSharp;

namespace Purlpaws.Match3;

/// <summary>The picture of a belt in one cell: it runs.</summary>
public sealed class Belt : Drawable
{
    const float JamTime = 0.3f, JamShift = 0.08f, Width = 164, RailWidth = 8;

    static readonly Color railColor = Color.Parse("#7A2E2A");

    readonly Sprite straight = Art.Get("board/belt_straight"), corner = Art.Get("board/belt_corner");

    bool isStart, isEnd;

    /// <summary>How far the belt has run, in cells.</summary>
    float shift;

    /// <summary>An open belt's portal: swallows the chips that come to its end,
    /// and lets them out at its start.</summary>
    public required Whirl End { get; init; }

    /// <summary>The sides where the belt comes into the cell and leaves it.</summary>
    public Side From { get; private set; }
    public Side To { get; private set; }

    /// <summary>At rest, where the belt comes into the cell.</summary>
    public Matrix3x2 PlaceOfArrow => Matrix3x2.CreateTranslation(0, -Cell / 2) * PlaceAt(shift);

    bool IsCorner => From != To.MirrorSide();

    static float Cell => ProjectParameters.SlotOffset;

    public override Area LocalBounds => Area.Around(Vector2.Zero, new Vector2(Cell * 1.5f));

    /// <param name="from">Null if it begins here.</param>
    /// <param name="to">Null if it ends here.</param>
    public void Lay(Side from, Side to)
    {
        (isStart, isEnd) = (from == Side.Null, to == Side.Null);
        From = isStart ? to.MirrorSide() : from;
        To = isEnd ? from.MirrorSide() : to;
        if (isStart || isEnd) End.Show(isEntrance: isEnd, at: isEnd ? To : From);
        else End.Enabled = false;
    }

    /// <summary>Runs one cell on.</summary>
    public void Roll(float delay, float seconds) =>
        Tweens.Value(0, 1, seconds, value => shift = value).After(delay).WithEase(Ease.InOutCirc).Id(this)
            .Completed(() => shift = 0);

    /// <summary>Tries to run, and can't.</summary>
    public void Jam() =>
        Tweens.Value(0, 1, JamTime, value => shift = JamShift * MathF.Sin(value * MathF.Tau)).Id(this)
            .Completed(() => shift = 0);

    public void Rest()
    {
        Tweens.Kill(this);
        shift = 0;
    }

    protected override void Draw(Painter painter)
    {
        painter.Canvas.Save();
        painter.Canvas.ClipRect(SKRect.Create(-Cell / 2, -Cell / 2, Cell, Cell));
        // What runs out on one side comes in on the other.
        DrawPiece(painter, shift);
        if (shift != 0) DrawPiece(painter, shift - MathF.Sign(shift));
        painter.Canvas.Restore();

        if (isStart) DrawRail(painter, From);
        if (isEnd) DrawRail(painter, To);
    }

    void DrawPiece(Painter painter, float at)
    {
        var art = IsCorner ? corner : straight;
        painter.DrawPart(art, art.Size, PlaceAt(at), Color);
    }

    /// <summary>The art runs upwards, and its corner from below to the right.</summary>
    /// <param name="at">How far on it stands, in cells.</param>
    Matrix3x2 PlaceAt(float at)
    {
        if (!IsCorner)
        {
            return Matrix3x2.CreateTranslation(0, at * Cell) * Turn(To.SideToAngle() - Side.Top.SideToAngle());
        }
        bool turnsLeft = From.RotateSide(2) == To;
        var place = Matrix3x2.CreateScale(turnsLeft ? -1 : 1, 1) * Turn(From.SideToAngle() - Side.Bottom.SideToAngle());
        var hub = new Vector2(Cell / 2, -Cell / 2);
        return Matrix3x2.CreateRotation(-at * MathF.PI / 2, hub) * place;
    }

    static void DrawRail(Painter painter, Side side)
    {
        var border = side.Step() * Cell / 2;
        var half = side.IsVertical() ? new Vector2(Width, RailWidth) / 2 : new Vector2(RailWidth, Width) / 2;
        painter.DrawRect(new SKRect(border.X - half.X, -border.Y - half.Y, border.X + half.X, -border.Y + half.Y),
            railColor);
    }

    static Matrix3x2 Turn(float degrees) => Matrix3x2.CreateRotation(degrees * MathF.PI / 180);
}
