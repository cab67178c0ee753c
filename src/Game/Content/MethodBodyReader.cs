/*
 * Steps through a method's bytes one instruction at a time, resolving operands that name a member
 * and skipping the rest by length. A wrong length would make all later bytes be misread.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace VL2.Content;

/// <summary>Reads the compiled code of methods.</summary>
public static class MethodBodyReader
{
    private const int LongCode = 0xFE;

    private static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>The fields, methods and types that the code uses, each with the instruction that uses it.</summary>
    public static IEnumerable<(OpCode code, MemberInfo member)> FindMembers(MethodBase method)
    {
        // Abstract methods, for example, have no body and yield nothing.
        var bytes = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (var at = 0; at < bytes.Length;)
        {
            // The two bytes are swapped because BitConverter reads the low byte first on
            // little-endian machines: FE 01 becomes 0xFE01, the value of ceq.
            var code = codes[bytes[at] == LongCode ? BitConverter.ToInt16([bytes[at + 1], bytes[at]]) : bytes[at]];
            at += code.Size;
            if (code.OperandType is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineType or OperandType.InlineTok)
                yield return (code, Resolve(method, BitConverter.ToInt32(bytes, at)));
            at += GetLength(code.OperandType, bytes, at);
        }
    }

    /// <summary>
    /// Tokens in generic code can depend on type parameters, hence the arguments. Constructors
    /// aren't generic methods, and GetGenericArguments would throw for them.
    /// </summary>
    private static MemberInfo Resolve(MethodBase method, int token)
        => method.Module.ResolveMember(token, method.DeclaringType?.GetGenericArguments(),
            method.IsGenericMethod ? method.GetGenericArguments() : null)!;

    /// <summary>
    /// A switch stores a count and then that many 4-byte targets, so 3 targets take 16 bytes.
    /// </summary>
    private static int GetLength(OperandType operand, byte[] bytes, int at) => operand switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, at),
        _ => 4,
    };
}
