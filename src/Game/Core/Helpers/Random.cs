namespace Purlpaws;

/// <summary>A source of chances that can go back to a moment it was told to remember.</summary>
public sealed class Random
{
    const string InitialState = "rng_initial_state";

    readonly Dictionary<string, ulong> states = new();
    readonly RandomSource source = new(0);

    public Random() : this(RandomSource.Shared.Range(int.MinValue, int.MaxValue)) { }

    public Random(int seed)
    {
        Init(seed);
        SaveState(InitialState);
    }

    /// <summary>The seed that the generator was last started with.</summary>
    public int seed { get; private set; }

    /// <summary>The next number from 0 to below 1.</summary>
    public float value => source.Next();

    /// <summary>Starts the sequence of random numbers anew.</summary>
    public void Init(int seed)
    {
        this.seed = seed;
        source.Seed(seed);
    }

    /// <summary>The next whole number from <paramref name="min"/> to below <paramref name="max"/>.</summary>
    public int Range(int min, int max) => source.Range(min, max);

    public int Next(int max = int.MaxValue) => Range(0, max);
    public int Next(int min, int max) => Range(min, max);
    public double NextDouble() => value;

    public void NextBytes(Span<byte> buffer)
    {
        foreach (ref byte next in buffer) next = (byte)Range(0, 256);
    }

    /// <summary>Remembers this moment under a name.</summary>
    public void SaveState(string state)
    {
        if (state != "") states[state] = source.State;
    }

    /// <summary>Returns to a remembered state, so that the draws after it come again.</summary>
    public void LoadState(string stateName)
    {
        if (!states.TryGetValue(stateName, out ulong state))
            throw new KeyNotFoundException($"State {stateName} has not been found in the states dictionary");
        source.State = state;
    }
}
