namespace Purlpaws;

/// <summary>The pillow under a chip, one or two layers thick.</summary>
public sealed class Jelly : Component, IPoolObject, ICounterResetter
{
    /// <summary>Layers left.</summary>
    public int level { get; set; } = 1;

    /// <summary>Finds its cell and shows its layers.</summary>
    public void Initialize() => throw new NotImplementedException();

    /// <summary>One hit.</summary>
    public void JellyCrush() => throw new NotImplementedException();

    /// <summary>Takes no more hits in this board event.</summary>
    public void ResetCounter() => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
