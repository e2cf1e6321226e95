/*
 * Draws a circle as a closed line that a tween widens from nothing to its full reach while it
 * thins and fades; Show builds the node, and the tween's end destroys it.
 */
namespace Purlpaws;

/// <summary>A ring of yarn that runs out over the board. A picture of one would be as large as the board, and
/// slow.</summary>
sealed class ShockWave : Component
{
    const int Corners = 48;
    const float Width = 48;

    LineRenderer ring = null!;

    public static void Show(Vector2 middle, Color color, float reach, float seconds, float delay = 0)
    {
        var wave = new Node("Wave", Slot.folder) { Layer = Match3Scene.Layer, Position = middle }.Add(new ShockWave());
        wave.Node.Add<KeptOnBoard>();
        // Add must have run OnCreate by now, since that sets ring.
        wave.ring.StartColor = wave.ring.EndColor = color;
        Tweens.Value(0, 1, seconds, share => wave.Grow(reach, share)).After(delay).WithEase(Ease.OutQuad)
            .LivingWith(wave.Node).Completed(wave.Node.Destroy);
    }

    /// <summary>
    /// The point beyond Corners repeats the first and closes the circle.
    /// </summary>
    protected override void OnCreate() => ring = Node.Add(new LineRenderer
    {
        Count = Corners + 1, Texture = Art.Get("board/fx/yarn"),
        SortingLayer = DrawLayers.SlotFront, SortingOrder = 400,
    });

    void Grow(float reach, float share)
    {
        ring.StartWidth = ring.EndWidth = Width * (1 - 0.5f * share);
        // Fades late: alpha is still 0.94 at share 0.5, and 0.34 at 0.9.
        ring.Alpha = 1 - MathF.Pow(share, 4);
        for (int i = 0; i <= Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Corners);
            ring[i] = new Vector2(cos, sin) * (reach * share);
        }
    }
}
