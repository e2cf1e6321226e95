/*
 * Finds by reflection what a type or member refers to, for the tests that ask which code is used
 * and what depends on what. Of gathers the raw names from signatures, bodies and attributes, and
 * Parts breaks each down into plain definitions. InCode gets those of a body by walking through
 * its instructions. Results may repeat, so callers collect them in sets where that matters.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Purlpaws.Tests;

/// <summary>What code names: in a signature, an attribute or a line. A constant leaves no trace of its type.</summary>
public static class References
{
    /// <summary>
    /// DeclaredOnly leaves inherited members to the type that declares them.
    /// </summary>
    const BindingFlags Declared =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance
        | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Tells by an instruction's code what kind of operand follows it, which InCode needs to find
    /// the next instruction.
    /// </summary>
    static readonly Dictionary<short, OperandType> operands = typeof(OpCodes).GetFields()
        .Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static code => code.Value, static code => code.OperandType);

    /// <summary>The type itself, and all that it declares but for other types.</summary>
    public static IEnumerable<MemberInfo> MembersOf(Type type) =>
        type.GetMembers(Declared).Where(static member => member is not Type).Prepend(type);

    /// <summary>
    /// The types, fields and methods that a member names. A <c>List&lt;Chip&gt;</c> is a list and a chip.
    /// </summary>
    public static IEnumerable<MemberInfo> Of(MemberInfo member)
    {
        // Properties and events name nothing here but their attributes: their accessors are
        // methods, which MembersOf lists as well.
        IEnumerable<MemberInfo?> named = member switch
        {
            Type type => [type.BaseType, .. type.GetInterfaces()],
            FieldInfo field => [field.FieldType],
            MethodBase method => [.. InSignature(method), .. InCode(method)],
            _ => [],
        };
        return named.Concat(InAttributes(member)).SelectMany(Parts);
    }

    /// <summary>
    /// A Dictionary&lt;string, Chip[]&gt; becomes Dictionary&lt;,&gt;, string and Chip. Type
    /// parameters and null vanish, and a method or field also brings its declaring type.
    /// </summary>
    static IEnumerable<MemberInfo> Parts(MemberInfo? member) => member switch
    {
        null or Type { IsGenericParameter: true } => [],
        Type { HasElementType: true } array => Parts(array.GetElementType()),
        Type { IsConstructedGenericType: true } type =>
            [type.GetGenericTypeDefinition(), .. type.GenericTypeArguments.SelectMany(Parts)],
        Type => [member],
        // Nobody has written the methods of arrays.
        { DeclaringType.IsArray: true } => Parts(member.DeclaringType),
        MethodInfo { IsGenericMethod: true } method =>
            [method, .. Parts(method.DeclaringType), .. method.GetGenericArguments().SelectMany(Parts)],
        _ => [member, .. Parts(member.DeclaringType)],
    };

    /// <summary>
    /// A constructor has no return type; the null that stands for it is dropped by Parts.
    /// </summary>
    static IEnumerable<Type?> InSignature(MethodBase method) => method.GetParameters()
        .Select(static parameter => parameter.ParameterType).Append((method as MethodInfo)?.ReturnType);

    /// <summary>
    /// Counts the attribute's own type and each constructor argument that is itself a type, as in
    /// typeof(Chip).
    /// </summary>
    static IEnumerable<Type> InAttributes(MemberInfo member) =>
        from attribute in member.CustomAttributes
        from type in attribute.ConstructorArguments.Select(static argument => argument.Value).OfType<Type>()
            .Append(attribute.AttributeType)
        select type;

    static IEnumerable<MemberInfo> InCode(MethodBase method)
    {
        // Abstract methods have no body and so name nothing here.
        if (method.GetMethodBody() is not { } body) yield break;
        foreach (var local in body.LocalVariables) yield return local.LocalType;

        byte[] code = body.GetILAsByteArray()!;
        // A token inside generic code may refer to T and can only be resolved with these
        // arguments. Constructors would throw when asked for their own, hence the check below.
        var ofType = method.DeclaringType!.GetGenericArguments();
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : [];
        for (int i = 0; i < code.Length;)
        {
            // Rare instructions have two bytes, of which the first is this one.
            var operand = operands[code[i] == 0xFE ? (short)(0xFE00 | code[++i]) : code[i]];
            // Now i stands at the operand, after one or two bytes of code.
            i++;
            if (operand is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType
                or OperandType.InlineTok)
                yield return method.Module.ResolveMember(BitConverter.ToInt32(code, i), ofType, ofMethod)!;
            // Each size must be exact, or operands would be read as instructions from here on. A
            // switch holds a count and that many targets: with three, 4 + 4 * 3 = 16 bytes.
            i += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, i),
                _ => 4,
            };
        }
    }
}
