using System.Reflection;

namespace Purlpaws.Tests;

/// <summary>The types that a program names, and those that they name in turn. What only a file names can't be seen.</summary>
public sealed class LivingTypes
{
    readonly HashSet<Assembly> assemblies;
    readonly HashSet<Type> found = [];
    readonly Stack<Type> unread = [];

    public LivingTypes(Assembly program, params Assembly[] libraries)
    {
        assemblies = [program, .. libraries];
        foreach (var type in program.GetTypes()) Note(type);
        while (unread.TryPop(out var type))
            foreach (var named in References.MembersOf(type).SelectMany(References.Of))
                Note(named as Type ?? named.DeclaringType!);
    }

    public bool Contains(Type type) => found.Contains(type);

    void Note(Type type)
    {
        if (!assemblies.Contains(type.Assembly) || !found.Add(type)) return;
        unread.Push(type);
        if (type.DeclaringType is { } outer) Note(outer);
    }
}
