using System.Reflection;

namespace Purlpaws;

/// <summary>For classes that shall be found by their kind, without a list that names them.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AutoRegisterAttribute : Attribute;

/// <summary>Finds the classes of an assembly that carry an attribute.</summary>
public sealed class ClassEnumerator
{
    /// <param name="InInterfaceType">What they have to be as well; null for anything.</param>
    /// <param name="bShouldCrossAssembly">Searches all loaded assemblies.</param>
    public ClassEnumerator(Type InAttributeType, Type? InInterfaceType, Assembly InAssembly,
        bool bIgnoreAbstract = true, bool bInheritAttribute = false, bool bShouldCrossAssembly = false)
    {
        try
        {
            var assemblies = bShouldCrossAssembly ? AppDomain.CurrentDomain.GetAssemblies() : [InAssembly];
            foreach (var type in assemblies.SelectMany(static assembly => assembly.GetTypes()))
            {
                if (InInterfaceType?.IsAssignableFrom(type) == false || (bIgnoreAbstract && type.IsAbstract)) continue;
                if (type.IsDefined(InAttributeType, bInheritAttribute)) results.Add(type);
            }
        }
        catch (ReflectionTypeLoadException error)
        {
            EngineLog.Error($"Error in enumerate classes :{error.Message}");
        }
    }

    public ListView<Type> results { get; } = new();
}
