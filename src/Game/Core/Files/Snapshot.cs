using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Text.Json;

namespace Purlpaws;

/// <summary>
/// Copies save data as a whole, fast enough for the middle of a frame, so that the copy can be written while the game
/// plays on. The copy shares nothing that can change. Nulls in lists, arrays and maps don't come along: no one who
/// reads save data reckons with them.
/// </summary>
static class Snapshot
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic |
        BindingFlags.DeclaredOnly;

    static readonly Func<object, object> clone =
        typeof(object).GetMethod("MemberwiseClone", Own)!.CreateDelegate<Func<object, object>>();

    static readonly ConcurrentDictionary<Type, Func<object, object>> copiersByClass = new();

    delegate void FieldCopier<T>(ref T owner);

    [return: NotNullIfNotNull(nameof(value))]
    public static T? Of<T>(T? value)
    {
        if (value == null) return default;
        if (typeof(T).IsValueType || value.GetType() == typeof(T)) return Copier<T>.Copy(value)!;

        // Declared as a base class or an interface: only the value knows which fields it has.
        var copy = copiersByClass.GetOrAdd(value.GetType(), static type => For<object>(nameof(CopyAs), type));
        return (T)copy(value);
    }

    /// <summary>Makes the function that copies values of exactly that type, once.</summary>
    static class Copier<T>
    {
        public static readonly bool IsShared = IsUnchanging(typeof(T));
        public static readonly Func<T, T> Copy = Make();

        static Func<T, T> Make()
        {
            var type = typeof(T);
            if (IsShared) return static value => value;
            if (type.IsSZArray) return For<T>(nameof(CopyArray), type.GetElementType()!);
            var kind = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
            if (kind == typeof(List<>)) return For<T>(nameof(CopyList), type.GetGenericArguments());
            if (kind == typeof(HashSet<>)) return For<T>(nameof(CopySet), type.GetGenericArguments());
            if (kind == typeof(Dictionary<,>)) return For<T>(nameof(CopyMap), type.GetGenericArguments());
            // Rarer collections need the nulls in their inner arrays: they are copied the slow way, as they are.
            if (!type.IsValueType && type.IsAssignableTo(typeof(System.Collections.IEnumerable)))
                return static value => FileUtils.DeepClone(value)!;
            return RecordCopier<T>();
        }
    }

    static bool IsUnchanging(Type type) =>
        type.IsPrimitive || type == typeof(string) || type == typeof(JsonElement)
        || type.IsAssignableTo(typeof(Delegate))
        || (type.IsValueType && Fields(type).All(static field => IsUnchanging(field.FieldType)));

    static Func<T, T> For<T>(string method, params Type[] types) => typeof(Snapshot)
        .GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!
        .MakeGenericMethod(types).CreateDelegate<Func<T, T>>();

    /// <summary>Clones a class or a struct, then puts a copy in place of each object that it holds.</summary>
    static Func<T, T> RecordCopier<T>()
    {
        // Emitted, because a compiled expression cannot set the read-only field behind an init property.
        var method = new DynamicMethod("CopyFields", null, [typeof(T).MakeByRefType()], typeof(Snapshot), true);
        var code = method.GetILGenerator();
        foreach (var field in Fields(typeof(T)).Where(static field => !IsUnchanging(field.FieldType)))
        {
            // owner.field = Of(owner.field);
            code.Emit(OpCodes.Ldarg_0);
            if (!typeof(T).IsValueType) code.Emit(OpCodes.Ldind_Ref);
            code.Emit(OpCodes.Dup);
            code.Emit(OpCodes.Ldfld, field);
            code.Emit(OpCodes.Call, typeof(Snapshot).GetMethod(nameof(Of))!.MakeGenericMethod(field.FieldType));
            code.Emit(OpCodes.Stfld, field);
        }
        code.Emit(OpCodes.Ret);

        var copyFields = method.CreateDelegate<FieldCopier<T>>();
        return original =>
        {
            var copy = typeof(T).IsValueType ? original : (T)clone(original!);
            copyFields(ref copy);
            if (!typeof(T).IsValueType) UnknownMembers.Share(original!, copy!);
            return copy;
        };
    }

    static IEnumerable<FieldInfo> Fields(Type? type)
    {
        for (; type != null; type = type.BaseType)
            foreach (var field in type.GetFields(Own)) yield return field;
    }

    static object CopyAs<T>(object value) => Copier<T>.Copy((T)value)!;

    static T[] CopyArray<T>(T[] array) => [.. CopyList(new List<T>(array))];

    static HashSet<T> CopySet<T>(HashSet<T> set) => new(CopyList(new List<T>(set)), set.Comparer);

    static List<T> CopyList<T>(List<T> list)
    {
        if (typeof(T).IsValueType && Copier<T>.IsShared) return new List<T>(list);
        var copy = new List<T>(list.Count);
        foreach (var value in list)
            if (typeof(T).IsValueType || value != null) copy.Add(Of(value)!);
        return copy;
    }

    static Dictionary<TKey, T> CopyMap<TKey, T>(Dictionary<TKey, T> map) where TKey : notnull
    {
        if (typeof(T).IsValueType && Copier<T>.IsShared) return new Dictionary<TKey, T>(map, map.Comparer);
        var copy = new Dictionary<TKey, T>(map.Count, map.Comparer);
        foreach (var (key, value) in map)
            if (typeof(T).IsValueType || value != null) copy.Add(key, Of(value)!);
        return copy;
    }
}
