namespace Purlpaws;

/// <summary>A cell that chips pass through without a stop.</summary>
public sealed class Tube : Component, IPoolObject
{
    public Slot? slot { get; set; }

    public void Init() => throw new NotImplementedException();

    /// <summary>Swallows, unless it is just doing so.</summary>
    public void Move() => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
