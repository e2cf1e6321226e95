namespace Purlpaws.Match3;

/// <summary>An effect that can be told to end.</summary>
public abstract class StoppableBehavior : Component
{
    public abstract void Stop();
}
