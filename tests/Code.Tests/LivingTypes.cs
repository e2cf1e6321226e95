using System.Reflection;
using System.Reflection.Emit;

namespace Purlpaws.Tests;

/// <summary>
/// The types that a program names, and those that they name in turn: in a signature, a field, an attribute or a line of
/// code. A constant leaves no trace of its type, and what only a file names can't be seen.
/// </summary>
public sealed class LivingTypes
{
    const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance
        | BindingFlags.DeclaredOnly;

    static readonly Dictionary<short, OperandType> operands = typeof(OpCodes).GetFields()
        .Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value, static code => code.OperandType);

    readonly HashSet<Assembly> assemblies;
    readonly HashSet<Type> found = [];
    readonly Stack<Type> unread = [];

    public LivingTypes(Assembly program, params Assembly[] libraries)
    {
        assemblies = [program, .. libraries];
        Note(program.GetTypes());
        while (unread.TryPop(out var type)) Read(type);
    }

    public bool Contains(Type type) => found.Contains(type);

    void Note(IEnumerable<Type> types)
    {
        foreach (var type in types) Note(type);
    }

    void Note(Type? type)
    {
        if (type is null) return;
        if (type.HasElementType) Note(type.GetElementType());
        if (type.IsConstructedGenericType)
        {
            Note(type.GenericTypeArguments);
            type = type.GetGenericTypeDefinition();
        }
        if (type.IsGenericParameter || !assemblies.Contains(type.Assembly) || !found.Add(type)) return;
        unread.Push(type);
        Note(type.DeclaringType);
    }

    void Note(IEnumerable<CustomAttributeData> attributes)
    {
        foreach (var attribute in attributes)
        {
            Note(attribute.AttributeType);
            Note(attribute.ConstructorArguments.Select(static argument => argument.Value).OfType<Type>());
        }
    }

    void Read(Type type)
    {
        Note(type.BaseType);
        Note(type.GetInterfaces());
        Note(type.CustomAttributes);
        foreach (var member in type.GetMembers(All))
        {
            Note(member.CustomAttributes);
            if (member is FieldInfo field) Note(field.FieldType);
            if (member is MethodInfo method) Note(method.ReturnType);
            if (member is MethodBase code) Read(code);
        }
    }

    void Read(MethodBase method)
    {
        Note(method.GetParameters().Select(static parameter => parameter.ParameterType));
        if (method.GetMethodBody() is not { } body) return;
        Note(body.LocalVariables.Select(static local => local.LocalType));
        foreach (var member in MembersIn(method, body.GetILAsByteArray()!))
        {
            Note(member as Type ?? member.DeclaringType);
            if (member is MethodInfo called) Note(called.GetGenericArguments());
        }
    }

    static IEnumerable<MemberInfo> MembersIn(MethodBase method, byte[] code)
    {
        var ofType = method.DeclaringType!.GetGenericArguments();
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : [];
        for (int i = 0; i < code.Length;)
        {
            // Rare instructions have two bytes, of which the first is this one.
            var operand = operands[code[i] == 0xFE ? (short)(0xFE00 | code[++i]) : code[i]];
            i++;
            if (operand is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
                yield return method.Module.ResolveMember(BitConverter.ToInt32(code, i), ofType, ofMethod)!;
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
