/*
 * Moves, emits and measures the particles. In each step Age runs first, then Emit if the effect is
 * emitting, then MeasureBounds, so new particles are not aged in the step of their birth. The
 * living ones fill the first count places of a fixed array, in no lasting order.
 */
namespace Purlpaws.Engine;

public sealed partial class Particles
{
    Area bounds;

    public override Area LocalBounds => bounds;

    void Age(float seconds)
    {
        var fall = settings.Gravity * seconds;
        // Exponential decay makes drag independent of the step length: two steps of 0.1 s slow a
        // particle as much as one of 0.2 s.
        float kept = MathF.Exp(-settings.Drag * seconds);
        for (int i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                // The last living particle fills the gap. Walking backwards means it has already
                // been aged in this step.
                particle = particles[--count];
                continue;
            }
            particle.Velocity = (particle.Velocity + fall) * kept;
            particle.At += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
        }
    }

    void Emit(float seconds)
    {
        // The clock starts at minus the delay, and time before zero emits nothing: from -0.01 a
        // step of 0.03 s counts only 0.02 s.
        float from = Math.Max(played, 0);
        played += seconds;
        if (played <= 0) return;

        float duration = Math.Max(settings.Duration, Time.Step);
        bool isOver = played >= duration;
        // Fractions carry over: at 20 a second, steps of 0.02 s owe 0.4 each, so the third reaches
        // 1.2, adds one and leaves 0.2.
        owed += Rate * ((isOver && !settings.Loops ? duration : played) - from);
        for (; owed >= 1; owed--) Add();
        // On the step that ends a round the upper limit is open, so bursts timed at or after the
        // duration still go out.
        AddBursts(from, isOver ? float.MaxValue : played);
        if (!isOver) return;

        IsEmitting = settings.Loops;
        // A loop keeps its overshoot: 1.1 s of a 1 s round becomes 0.1, and bursts in that stretch
        // follow at once.
        played %= duration;
        if (settings.Loops) AddBursts(0, played);
    }

    /// <summary>
    /// The start counts and the end does not, so a burst on the border of two steps fires once.
    /// </summary>
    void AddBursts(float from, float to)
    {
        foreach (var burst in settings.Bursts)
            for (int i = 0; i < burst.Count && burst.Time >= from && burst.Time < to; i++) Add();
    }

    void Add()
    {
        if (count == particles.Length) return;
        var at = Shape.Pick(random);
        // Without a set direction particles fly outwards; one born exactly at the middle has no
        // outward way and gets a random angle.
        float angle = settings.Direction is { } direction ? direction.Pick(random) * Radians
            : at == Vector2.Zero ? random.Range(0, MathF.Tau)
            : MathF.Atan2(at.Y, at.X);
        var velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * settings.Speed.Pick(random);
        if (settings.StaysBehind)
        {
            at = Node.FromLocal(at);
            velocity = Vector2.TransformNormal(velocity, Node.ToWorld);
        }
        particles[count++] = new Particle
        {
            At = at,
            Velocity = velocity,
            Life = Math.Max(settings.Lifetime.Pick(random), Time.Step),
            Size = settings.Size.Pick(random),
            Turn = settings.Rotation.Pick(random),
            Spin = settings.Spin.Pick(random),
            Color = StartColor.Pick(Math.Clamp(played / Math.Max(settings.Duration, Time.Step), 0, 1), random),
            Sprite = random.Range(0, Math.Max(settings.Sprites.Length, 1)),
        };
    }

    /// <summary>Measures the area around all particles, however they are turned.</summary>
    void MeasureBounds()
    {
        if (count == 0)
        {
            bounds = Area.None;
            return;
        }
        Vector2 min = particles[0].At, max = min;
        float largest = 0;
        for (int i = 0; i < count; i++)
        {
            min = Vector2.Min(min, particles[i].At);
            max = Vector2.Max(max, particles[i].At);
            largest = Math.Max(largest, particles[i].Size);
        }
        bounds = Area.Between(min, max).Grown(largest * growth);
        // Positions that stay behind are in world space, while LocalBounds must be in the
        // object's.
        if (settings.StaysBehind && Matrix3x2.Invert(Node.ToWorld, out var toLocal))
            bounds = bounds.Transformed(toLocal);
    }

    const float Radians = MathF.PI / 180;

    struct Particle
    {
        public Vector2 At, Velocity;
        public float Age, Life, Size, Turn, Spin;
        public Color Color;
        public int Sprite;
    }
}
