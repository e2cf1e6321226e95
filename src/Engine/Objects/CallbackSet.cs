using System.Collections.Concurrent;
using System.Reflection;

namespace Purlpaws.Engine;

/// <summary>Which of the repeated callbacks a component type overrides, so that idle ones cost nothing.</summary>
sealed record CallbackSet(bool Start, bool Frame, bool FixedStep)
{
    static readonly ConcurrentDictionary<Type, CallbackSet> known = new();

    public static CallbackSet Of(Type type) => known.GetOrAdd(type, static type => new CallbackSet(
        Overrides(type, "OnStart"), Overrides(type, "OnFrame"), Overrides(type, "OnFixedStep")));

    static bool Overrides(Type type, string name) =>
        type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
}
