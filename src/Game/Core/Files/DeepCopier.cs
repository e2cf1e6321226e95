using System.Reflection;

namespace Purlpaws;

/// <summary>
/// Copies objects field by field, with all that hangs on them. Too slow for every frame, and not for maps whose
/// keys are equal only to themselves.
/// </summary>
sealed class DeepCopier
{
    const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly MethodInfo shallowCopy = typeof(object).GetMethod(nameof(MemberwiseClone), Own)!;

    readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);

    public object? Copy(object? original)
    {
        if (original == null || IsUnchanging(original)) return original;
        if (copies.TryGetValue(original, out object? known)) return known;

        object copy = shallowCopy.Invoke(original, null)!;
        copies.Add(original, copy);
        if (copy is Array array) CopyElements(array);
        else CopyFields(copy);
        return copy;
    }

    static bool IsUnchanging(object thing) =>
        IsPlain(thing.GetType()) || thing is string or Delegate or MemberInfo;

    static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(decimal);

    void CopyElements(Array array)
    {
        if (IsPlain(array.GetType().GetElementType()!)) return;
        int[] place = new int[array.Rank];
        foreach (object? element in array)
        {
            array.SetValue(Copy(element), place);

            // Go on to the next element, like a counter with a digit for each axis.
            int axis = array.Rank - 1;
            while (axis >= 0 && ++place[axis] == array.GetLength(axis)) place[axis--] = 0;
        }
    }

    void CopyFields(object owner)
    {
        for (var type = owner.GetType(); type != null; type = type.BaseType)
            foreach (var field in type.GetFields(Own))
                if (!IsPlain(field.FieldType)) field.SetValue(owner, Copy(field.GetValue(owner)));
    }
}
