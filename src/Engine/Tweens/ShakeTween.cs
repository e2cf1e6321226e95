namespace Purlpaws.Engine;

/// <summary>Trembles about the place where the thing is, and leaves it there.</summary>
sealed class ShakeTween : PropertyTween
{
    // Its own, so that what only looks random never changes what is drawn for the rules of the game.
    static readonly RandomSource random = new(1);

    readonly Vector2[] offsets;
    Vector4 start;

    public ShakeTween(Node node, AnimatedProperty property, float seconds, in Shake shake)
        : base(node, property, seconds)
    {
        Ease = Ease.Linear;
        offsets = new Vector2[Math.Max(2, (int)(shake.Vibrato * seconds)) + 1];
        bool inPlane = property != AnimatedProperty.LocalTurn;
        float angle = inPlane ? random.Range(0, 360f) : 0;
        for (int i = 1; i < offsets.Length - 1; i++)
        {
            // To the other side each time, more or less.
            angle += 180;
            float miss = random.Range(-shake.Randomness, shake.Randomness);
            float size = shake.FadesOut ? shake.Strength * (1 - (float)i / (offsets.Length - 1)) : shake.Strength;
            var (sin, cos) = MathF.SinCos((angle + miss) * (MathF.PI / 180));
            offsets[i] = new Vector2(cos, sin) * size;
            if (inPlane) angle += miss;
        }
    }

    protected override bool IsForGood => false;

    private protected override void Begin() => start = Current;

    protected override Vector4 ValueAt(float way)
    {
        float place = Math.Clamp(way, 0, 1) * (offsets.Length - 1);
        int index = Math.Min((int)place, offsets.Length - 2);
        return start + new Vector4(Vector2.Lerp(offsets[index], offsets[index + 1], place - index), 0, 0);
    }
}

/// <summary>How something trembles.</summary>
/// <param name="Strength">The greatest distance from its place, in units, degrees or parts of its size.</param>
/// <param name="Vibrato">How many swings a second.</param>
/// <param name="Randomness">How many degrees a swing may miss the opposite direction.</param>
public readonly record struct Shake(float Strength, int Vibrato = 10, float Randomness = 90, bool FadesOut = true);
