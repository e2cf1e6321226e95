namespace Purlpaws.Engine;

/// <summary>
/// An effect of many small pictures: sparks, petals, confetti. Effects below its object belong to it and are played,
/// stopped and tested with it. Switching the object off and on clears it.
/// </summary>
public sealed partial class Particles : Drawable, IStepped
{
    static readonly StepList<Particles> moving = new();

    /// <summary>
    /// Particles have a random source of their own: what is seen must not change the chances of the game.
    /// </summary>
    static readonly RandomSource random = new(1);

    readonly ParticleSettings settings;
    readonly Particle[] particles;

    /// <summary>How far a particle reaches beyond its place at most, as a share of its size.</summary>
    readonly float growth;

    int count;
    float played;
    float owed;

    public Particles(ParticleSettings settings)
    {
        this.settings = settings;
        particles = new Particle[settings.Most];
        growth = 1.5f * settings.SizeOverLife.Append(1).Max();
        Rate = settings.Rate;
        StartColor = settings.Color;
        Shape = settings.Shape;
        if (settings.Additive) Material = light;
    }

    /// <summary>The effect starts whenever its object is switched on.</summary>
    public bool PlaysByItself { get; init; } = true;

    public ParticleSettings Settings => settings;

    /// <summary>Particles a second; like colour and shape it begins as the settings have it.</summary>
    public float Rate { get; set; }
    public StartColor StartColor { get; set; }
    public EmitterShape Shape { get; set; }
    public float SimulationSpeed { get; set; } = 1;
    public Clock Clock { get; set; }

    public float Duration => settings.Duration;

    /// <summary>The longest time that a particle lives.</summary>
    public float Lifetime => settings.Lifetime.Max;

    public bool IsEmitting { get; private set; }
    public int Count => count;

    /// <summary>The effect still emits, or some particle is left.</summary>
    public bool IsRunning(bool withChildren = true)
    {
        if (IsEmitting || count > 0) return true;
        if (!withChildren) return false;
        foreach (var child in Node.Children)
            if (IsRunningBelow(child)) return true;
        return false;
    }

    /// <summary>Emits from the beginning; one that already emits goes on.</summary>
    public void Play(bool withChildren = true) => ForEach(withChildren, static it => it.Start());

    /// <summary>Emits no more; the living particles end in peace.</summary>
    public void Stop(bool withChildren = true) => ForEach(withChildren, static it => it.IsEmitting = false);

    /// <summary>Removes the living particles at once.</summary>
    public void Clear(bool withChildren = true) => ForEach(withChildren, static it => it.RemoveAll());

    internal static void StepAll() => moving.Step();
    internal static void ForgetAll() => moving.Clear();

    bool IStepped.Step()
    {
        if (!IsActive) return false;
        float seconds = Time.DeltaOf(Clock) * SimulationSpeed;
        if (seconds > 0)
        {
            Age(seconds);
            if (IsEmitting) Emit(seconds);
            MeasureBounds();
        }
        return IsEmitting || count > 0;
    }

    protected override void OnEnable()
    {
        RemoveAll();
        IsEmitting = false;
        if (PlaysByItself) Start();
    }

    void Start()
    {
        if (IsEmitting || !IsActive) return;
        IsEmitting = true;
        played = -settings.Delay;
        owed = 0;
        moving.Add(this);
    }

    void RemoveAll()
    {
        count = 0;
        bounds = Area.None;
    }

    void ForEach(bool withChildren, Action<Particles> call)
    {
        if (!withChildren)
        {
            call(this);
            return;
        }
        var all = Scratch<Particles>.Take();
        Node.CollectBelow(all);
        foreach (var effect in all) call(effect);
        Scratch<Particles>.Return(all);
    }

    static bool IsRunningBelow(Node node)
    {
        foreach (var component in node.Components)
            if (component is Particles { IsDoomed: false } effect && effect.IsRunning(withChildren: false)) return true;
        foreach (var child in node.Children)
            if (IsRunningBelow(child)) return true;
        return false;
    }
}
