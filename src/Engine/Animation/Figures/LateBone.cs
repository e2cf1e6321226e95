namespace Purlpaws.Engine;

/// <summary>Lets a bone lag behind its place and swing past it a little, as a hat does on a head that turns.</summary>
sealed class LateBone(float seconds)
{
    /// <summary>
    /// How much of its swing the bone loses. With 1, it would come to rest without swinging past its place.
    /// </summary>
    const float Damping = 0.5f;

    /// <summary>However fast the figure is, it stays within these units and degrees. What lies on something rises from
    /// it easily, but hardly sinks into it.</summary>
    const float Aside = 14, Up = 45, Down = 9, LargestTurn = 15;

    /// <summary>After a longer time out of sight, the bone has come to rest.</summary>
    const float LongestGap = 0.25f, Step = 1 / 60f;

    const float Still = 0.05f;

    /// <summary>The stiffness of the spring that makes the bone lag by that time.</summary>
    readonly float pull = 2 * Damping / seconds;

    // Place and turn in one: both follow in the same way.
    Vector3 last, behind, speed;
    bool isPlaced;

    public bool IsAtRest => behind == Vector3.Zero && speed == Vector3.Zero;

    public void Follow(ref Matrix3x2 place, float elapsed)
    {
        var target = new Vector3(place.Translation, MathF.Atan2(place.M12, place.M11) * (180 / MathF.PI));
        var moved = target - last;
        moved.Z = MathF.IEEERemainder(moved.Z, 360);
        last = target;
        if (!isPlaced || elapsed > LongestGap) (isPlaced, behind, speed) = (true, default, default);
        else if (elapsed > 0) Swing(moved, elapsed);
        if (IsAtRest) return;

        var at = place.Translation;
        place *= Matrix3x2.CreateRotation(Within(LargestTurn, behind.Z) * (MathF.PI / 180), at);
        place.Translation = at + new Vector2(Within(Aside, behind.X), Within(behind.Y > 0 ? Up : Down, behind.Y));
    }

    static float Within(float reach, float way) => way / (1 + MathF.Abs(way) / reach);

    /// <summary>Lets the bone swing on, a step at a time: a fast game would shake it apart otherwise.</summary>
    void Swing(Vector3 moved, float elapsed)
    {
        int steps = Math.Max(1, (int)MathF.Round(elapsed / Step));
        float time = elapsed / steps;
        for (int i = 0; i < steps; i++)
        {
            behind -= moved / steps;
            speed -= (behind * pull + 2 * Damping * speed) * pull * time;
            behind += speed * time;
        }
        if (moved == default && behind.Length() < Still && speed.Length() < Still / Step)
            (behind, speed) = (default, default);
    }
}
