/*
 * Encodes commands into one growing buffer, from which ToArray copies everything written so far. A
 * command becomes an array of five, whose first element is the header as an array of three. Values
 * pass through the overload for objects, which picks the encoding by runtime type, and all bytes
 * are placed by Append. The order of writes has to match the order of reads in
 * CommandReader.ReadCommand.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// Writes commands as MessagePack. Even small numbers are written with the full width of their type, since the reader accepts no other format.
/// </summary>
internal sealed class CommandWriter
{
    private readonly ArrayBufferWriter<byte> buffer = new();

    public byte[] ToArray() => buffer.WrittenSpan.ToArray();

    public void Write(NetworkPackage command)
    {
        BeginArray(5);
        BeginArray(3);
        Write(command.header.tick);
        Write(command.header.playerIndex);
        Write(command.header.playerOrder);
        Write((byte)command.networkGroup);
        Write(command.networkId);
        Write(command.methodName);
        BeginArray(command.parameters.Length);
        foreach (var argument in command.parameters) Write(argument);
    }

    /// <summary>
    /// Writes only the head, so exactly this many elements must follow. A count of 3 gives the
    /// single byte 0x93, while 16 gives dc 00 10.
    /// </summary>
    public void BeginArray(int count)
    {
        if (count < 16) Append(1)[0] = (byte)(MessagePackCodes.ShortArray + count);
        else if (count <= ushort.MaxValue) BinaryPrimitives.WriteUInt16BigEndian(Append(MessagePackCodes.Array16, 2), (ushort)count);
        else BinaryPrimitives.WriteUInt32BigEndian(Append(MessagePackCodes.Array32, 4), (uint)count);
    }

    private void Write(object? argument)
    {
        // A boxed value matches only its exact type, so a ushort is never written as an int. Null
        // matches no case and throws.
        switch (argument)
        {
            case byte value: Append(MessagePackCodes.UInt8, 1)[0] = value; break;
            case ushort value: BinaryPrimitives.WriteUInt16BigEndian(Append(MessagePackCodes.UInt16, 2), value); break;
            case int value: BinaryPrimitives.WriteInt32BigEndian(Append(MessagePackCodes.Int32, 4), value); break;
            case long value: BinaryPrimitives.WriteInt64BigEndian(Append(MessagePackCodes.Int64, 8), value); break;
            case float value: BinaryPrimitives.WriteSingleBigEndian(Append(MessagePackCodes.Float, 4), value); break;
            case string value: Write(value); break;
            case List<int> values:
                BeginArray(values.Count);
                foreach (var value in values) Write((object)value);
                break;
            default: throw new NotSupportedException($"Commands can't carry {argument?.GetType().Name ?? "nothing"}");
        }
    }

    /// <summary>Uses only two of the MessagePack formats for text, which are enough for the names of commands.</summary>
    private void Write(string text)
    {
        // Counts bytes, not characters, as the two differ outside ASCII and the reader takes
        // bytes.
        var length = Encoding.UTF8.GetByteCount(text);
        // Up to 31 bytes fit into the code itself. Longer texts need a two-byte length, and more
        // than 65535 bytes throw instead of being cut to a wrong length.
        if (length < 32) Append(1)[0] = (byte)(MessagePackCodes.ShortText + length);
        else BinaryPrimitives.WriteUInt16BigEndian(Append(MessagePackCodes.Text16, 2), checked((ushort)length));
        Encoding.UTF8.GetBytes(text, Append(length));
    }

    private Span<byte> Append(byte code, int length)
    {
        // Reserves the code and its value together, and returns only the part for the value.
        var place = Append(1 + length);
        place[0] = code;
        return place[1..];
    }

    private Span<byte> Append(int length)
    {
        // GetSpan may return more than requested, hence the cut. The caller must fill the span
        // before the next Append, which may move the buffer to a larger array.
        var place = buffer.GetSpan(length)[..length];
        buffer.Advance(length);
        return place;
    }
}

/// <summary>The MessagePack codes for types and lengths.</summary>
internal static class MessagePackCodes
{
    /// <summary>
    /// Codes from 0x90 to 0x9f are short arrays, and those from 0xa0 to 0xbf short texts.
    /// </summary>
    public const byte ShortArray = 0x90;
    public const byte ShortText = 0xa0;
    public const byte Float = 0xca;
    public const byte UInt8 = 0xcc;
    public const byte UInt16 = 0xcd;
    public const byte Int32 = 0xd2;
    public const byte Int64 = 0xd3;
    public const byte Text16 = 0xda;
    public const byte Array16 = 0xdc;
    public const byte Array32 = 0xdd;
}
