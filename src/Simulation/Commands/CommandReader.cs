/*
 * Turns MessagePack bytes back into commands, accepting for each value just the encodings that the
 * writer produces. ReadCommand takes one command off the front of the data, so the order of its
 * reads is the format itself. Header and target come first, then the method name, whose entry in
 * CommandTable decides how the arguments are read. Each read ends in Take, which shortens the
 * remaining data. After an exception the reader stands somewhere inside a command and can't go on
 * from there.
 */
using System.Buffers.Binary;
using System.Text;

namespace VL2.Managers.Multiplayer;

/// <summary>Reads the format of <see cref="CommandWriter"/>, and rejects anything else.</summary>
internal ref struct CommandReader(ReadOnlySpan<byte> data)
{
    private ReadOnlySpan<byte> rest = data;

    public readonly bool isAtEnd => rest.IsEmpty;

    public static InvalidDataException CreateException(string what) => new($"These aren't the commands of a match: {what}");

    public NetworkPackage ReadCommand()
    {
        // The outer five are header, group, id, name and arguments; the inner three belong to the
        // header.
        if (BeginArray() != 5 || BeginArray() != 3) throw CreateException("no command");
        var header = new RPCHeader(Read<long>(), Read<byte>(), Read<ushort>());
        var (group, id, name) = ((NetworkGroup)Read<byte>(), Read<ushort>(), ReadText());
        // The name must be resolved before the arguments, since their expected types come from the
        // table and not from the data.
        var types = CommandTable.FindParameters(name) ?? throw CreateException($"there is no {name}");
        if (BeginArray() != types.Count) throw CreateException($"{name} has {types.Count} arguments");
        var arguments = new object?[types.Count];
        for (var i = 0; i < arguments.Length; i++) arguments[i] = Read(types[i]);
        return new(header, group, id, name, arguments);
    }

    /// <returns>
    /// The number of elements. Each takes at least one byte, so a number that exceeds the remaining data is rejected before memory is allocated for
    /// it.
    /// </returns>
    public int BeginArray()
    {
        var code = Take(1)[0];
        var count = code switch
        {
            >= MessagePackCodes.ShortArray and < MessagePackCodes.ShortArray + 16 => (uint)(code - MessagePackCodes.ShortArray),
            MessagePackCodes.Array16 => BinaryPrimitives.ReadUInt16BigEndian(Take(2)),
            MessagePackCodes.Array32 => BinaryPrimitives.ReadUInt32BigEndian(Take(4)),
            _ => throw CreateException($"{code:x2} is no list"),
        };
        // The count is unsigned, so 0xffffffff stays 4294967295 and fails here; as an int it would
        // be -1 and pass.
        return count <= rest.Length ? (int)count : throw CreateException("a list is cut off");
    }

    private T Read<T>() => (T)Read(typeof(T));

    /// <summary>
    /// Boxes exactly the requested type, because CommandKind.Accepts compares runtime types without
    /// converting.
    /// </summary>
    private object Read(Type type)
    {
        if (type == typeof(List<int>)) return ReadNumbers();
        if (type == typeof(byte)) return Take(MessagePackCodes.UInt8, 1)[0];
        if (type == typeof(ushort)) return BinaryPrimitives.ReadUInt16BigEndian(Take(MessagePackCodes.UInt16, 2));
        if (type == typeof(int)) return BinaryPrimitives.ReadInt32BigEndian(Take(MessagePackCodes.Int32, 4));
        if (type == typeof(long)) return BinaryPrimitives.ReadInt64BigEndian(Take(MessagePackCodes.Int64, 8));
        if (type != typeof(float)) throw new NotSupportedException($"Commands can't carry {type.Name}");
        var value = BinaryPrimitives.ReadSingleBigEndian(Take(MessagePackCodes.Float, 4));
        // NaN and infinities are valid bit patterns, but are rejected before they reach a match.
        return float.IsFinite(value) ? value : throw CreateException($"{value} is no number");
    }

    private List<int> ReadNumbers()
    {
        var count = BeginArray();
        var numbers = new List<int>(count);
        for (var i = 0; i < count; i++) numbers.Add(Read<int>());
        return numbers;
    }

    private string ReadText()
    {
        var code = Take(1)[0];
        // Short texts carry their length in bytes within the code: 0xa5 means that five bytes
        // follow.
        var length = code switch
        {
            >= MessagePackCodes.ShortText and < MessagePackCodes.ShortText + 32 => code - MessagePackCodes.ShortText,
            MessagePackCodes.Text16 => BinaryPrimitives.ReadUInt16BigEndian(Take(2)),
            _ => throw CreateException($"{code:x2} is no text"),
        };
        return Encoding.UTF8.GetString(Take(length));
    }

    private ReadOnlySpan<byte> Take(byte code, int length)
    {
        var found = Take(1)[0];
        return found == code ? Take(length) : throw CreateException($"{found:x2} in place of {code:x2}");
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        // Checked before slicing, so that truncated data ends in an InvalidDataException and not
        // in an ArgumentOutOfRangeException.
        if (length > rest.Length) throw CreateException("they are cut off");
        var taken = rest[..length];
        rest = rest[length..];
        return taken;
    }
}
