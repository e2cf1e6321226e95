using System.Linq.Expressions;
using System.Reflection;

namespace Purlpaws.SaveData;

/// <summary>
/// Copies save data as a whole, fast enough for the middle of a frame, so that the copy can be written while the game
/// plays on. Works on sealed records, lists, arrays and maps of such, and plain values. Empty places of collections
/// don't come along: no one who reads save data reckons with them.
/// </summary>
static class Snapshot
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic |
        BindingFlags.DeclaredOnly;
    const BindingFlags Helper = BindingFlags.Static | BindingFlags.NonPublic;

    static readonly MethodInfo clone = typeof(object).GetMethod("MemberwiseClone", Own)!;

    [return: NotNullIfNotNull(nameof(value))]
    public static T? Of<T>(T? value) => value == null ? default : Copier<T>.Copy(value);

    static bool IsPlain(Type type) => type.IsValueType || type == typeof(string);

    static class Copier<T>
    {
        public static readonly Func<T, T> Copy = Make();

        static Func<T, T> Make()
        {
            var type = typeof(T);
            if (IsPlain(type)) return static value => value;
            if (type.IsArray) return For(nameof(CopyArray), type.GetElementType()!);
            var kind = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
            if (kind == typeof(List<>)) return For(nameof(CopyList), type.GetGenericArguments());
            if (kind == typeof(Dictionary<,>)) return For(nameof(CopyMap), type.GetGenericArguments());
            // A base class could hide members from the copy.
            if (!type.IsSealed) throw new NotSupportedException($"{type} is not sealed, so it cannot be saved");
            return RecordCopier<T>();
        }

        static Func<T, T> For(string method, params Type[] types) =>
            typeof(Snapshot).GetMethod(method, Helper)!.MakeGenericMethod(types).CreateDelegate<Func<T, T>>();
    }

    /// <summary>Clones the record, then puts a copy in place of each object that it holds.</summary>
    static Func<T, T> RecordCopier<T>()
    {
        var original = Expression.Parameter(typeof(T));
        var copy = Expression.Variable(typeof(T));
        var cloned = Expression.Convert(Expression.Call(original, clone), typeof(T));
        var steps = new List<Expression> { Expression.Assign(copy, cloned) };
        foreach (var field in Fields(typeof(T)).Where(static field => !IsPlain(field.FieldType)))
        {
            var member = Expression.Field(copy, field);
            steps.Add(Expression.Assign(member,
                Expression.Call(typeof(Snapshot), nameof(Of), [field.FieldType], member)));
        }
        steps.Add(copy);
        return Expression.Lambda<Func<T, T>>(Expression.Block([copy], steps), original).Compile();
    }

    static IEnumerable<FieldInfo> Fields(Type? type)
    {
        for (; type != null && type != typeof(object); type = type.BaseType)
            foreach (var field in type.GetFields(Own)) yield return field;
    }

    static T[] CopyArray<T>(T[] array) => CopyList(new List<T>(array)).ToArray();

    static List<T> CopyList<T>(List<T> list)
    {
        if (typeof(T).IsValueType) return new List<T>(list);
        var copyOne = Copier<T>.Copy;
        var copy = new List<T>(list.Count);
        foreach (var value in list)
            if (value != null) copy.Add(copyOne(value));
        return copy;
    }

    static Dictionary<TKey, T> CopyMap<TKey, T>(Dictionary<TKey, T> map) where TKey : notnull
    {
        if (typeof(T).IsValueType) return new Dictionary<TKey, T>(map);
        var copy = new Dictionary<TKey, T>(map.Count);
        foreach (var (key, value) in map)
            if (value != null) copy.Add(key, Of(value));
        return copy;
    }
}
