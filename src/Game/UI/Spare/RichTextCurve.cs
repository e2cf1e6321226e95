using System.Collections;

namespace Purlpaws;

/// <summary>Bends the text beside it along a curve, each time it is switched on.</summary>
public sealed class RichTextCurve : Component
{
    /// <summary>How high the text rises, from its left end (0) to its right one (1).</summary>
    public Curve VertexCurve { get; init; } = new(new(0, 0, 0, 2), new(0.5f, 1), new(1, 0, -2));

    public float CurveScale { get; init; } = 1;

    protected override void OnEnable() => StartRoutine(Bend());

    IEnumerator Bend()
    {
        // By then the text has its place and size.
        yield return null;
        if (Node.Get<Label>() is not { } label) yield break;
        BendNow(label);
    }

    void BendNow(Label label)
    {
        const float step = 0.0001f;
        var bounds = label.LocalBounds;
        if (bounds.Width <= 0) return;
        foreach (ref var character in label.Characters)
        {
            var foot = new Vector2((character.Corners[0].X + character.Corners[2].X) / 2, character.Baseline);
            float at = (foot.X - bounds.Left) / bounds.Width;
            float rise = VertexCurve.At(at) * CurveScale;
            float slope = (VertexCurve.At(at + step) * CurveScale - rise) / (step * bounds.Width);
            var turn = Matrix3x2.CreateRotation(MathF.Atan(slope))
                * Matrix3x2.CreateTranslation(foot + new Vector2(0, rise));
            for (int i = 0; i < 4; i++) character.Corners[i] = Vector2.Transform(character.Corners[i] - foot, turn);
        }
    }
}
