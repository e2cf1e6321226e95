using System.Reflection;

namespace Purlpaws.Tests;

/// <summary>
/// What a program names, and what that names in turn: whole types, but of a toolbox such as <c>Helpers</c> only the
/// members that somebody asks for. What only a file names can't be seen.
/// </summary>
public sealed class LivingCode
{
    readonly HashSet<Assembly> assemblies;
    readonly HashSet<MemberInfo> found = [];
    readonly Stack<MemberInfo> unread = [];

    public LivingCode(Assembly program, params Assembly[] libraries)
    {
        assemblies = [program, .. libraries];
        foreach (var member in program.GetTypes().SelectMany(References.MembersOf)) Note(member);
        while (unread.TryPop(out var member))
            foreach (var named in References.Of(member)) Note(named);
    }

    public bool Contains(MemberInfo part) => found.Contains(part);

    /// <summary>What lives or doesn't: the type, or each method of a toolbox.</summary>
    public static IEnumerable<MemberInfo> PartsOf(Type type) =>
        IsToolbox(type) ? References.MembersOf(type).OfType<MethodBase>() : [type];

    void Note(MemberInfo named)
    {
        var type = named as Type ?? named.DeclaringType!;
        if (!assemblies.Contains(type.Assembly)) return;
        if (Add(type))
        {
            if (type.DeclaringType is { } outer) Note(outer);
            // The fields of a toolbox are set, whatever is asked of it.
            foreach (var member in References.MembersOf(type))
                if (!IsToolbox(type) || member is ConstructorInfo) Add(member);
        }
        // A generic method is named with its types, and found without.
        if (named is MethodBase) Add(named.Module.ResolveMethod(named.MetadataToken)!);
    }

    bool Add(MemberInfo member)
    {
        bool isNew = found.Add(member);
        if (isNew) unread.Push(member);
        return isNew;
    }

    // The compiler puts the lambdas of a class into one that is called "<>c".
    static bool IsToolbox(Type type) => type is { IsAbstract: true, IsSealed: true } || type.Name.StartsWith("<>c");
}
