namespace Purlpaws.Engine;

public sealed partial class Node
{
    /// <summary>Calls an operation by name on every component of this object that offers it, if any does.</summary>
    public void Call(string operation, object? with = null)
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i].IsDoomed) continue;
            Guard.Run((Component: components[i], Operation: operation, With: with),
                static call => call.Component.ReceiveCall(call.Operation, call.With));
        }
    }
}

public abstract partial class Component
{
    /// <summary>What this component offers to callers that know it by name only, such as clips:
    /// a switch over the names.</summary>
    protected virtual void OnCall(string operation, object? with) { }

    internal void ReceiveCall(string operation, object? with) => OnCall(operation, with);
}
