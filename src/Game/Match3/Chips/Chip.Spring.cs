namespace Purlpaws;

// Explosions shove what is seen of a chip; it swings back to its place.
public sealed partial class Chip
{
    const float FarthestShove = 768, Stiffness = 3, Damping = 6;

    /// <summary>How far a chip comes along with the finger, and how fast.</summary>
    const float Yielding = 0.4f, Eagerness = 25;

    /// <summary>Movements smaller than this can't be seen any more.</summary>
    const float Still = 0.05f;

    /// <summary>A shove to what is seen of it; it springs back.</summary>
    public Vector2 impulse { get; set; }

    /// <summary>Lets the chip give way to the finger that pulls at it.</summary>
    internal void Follow(Vector2 pull)
    {
        if (rootArt != null) impulse = Eagerness * (Yielding * pull - rootArt.LocalPosition);
    }

    void Spring()
    {
        if (rootArt == null) return;
        var place = rootArt.LocalPosition;
        if (impulse == Vector2.Zero && place == Vector2.Zero) return;

        float shove = impulse.Length();
        if (shove > FarthestShove) impulse *= FarthestShove / shove;
        float passed = MathF.Min(Time.Delta, 0.99f);
        place += passed * (impulse - place);
        impulse = (impulse - Stiffness * place - passed * impulse) * MathF.Max(0, 1 - Damping * passed);
        if (impulse.LengthSquared() < Still * Still)
        {
            impulse = Vector2.Zero;
            if (place.LengthSquared() < Still * Still) place = Vector2.Zero;
        }
        rootArt.LocalPosition = place;
    }
}
