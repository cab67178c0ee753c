using System.Buffers;
using System.Buffers.Binary;
using System.Globalization;
using System.Text;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// The binary form of messages: name and text, each preceded by its length in two bytes. For the second and later players at a machine, the name ends
/// with a comma and the player's index.
/// </summary>
public static class MessageCodec
{
    /// <summary>A name or a text must have fewer bytes than this.</summary>
    public const int maxStringLength = 32_768;

    /// <summary>The maximum length of a whole message in bytes.</summary>
    public const int LongestMessage = 32_768;

    /// <exception cref="InvalidDataException">The message is too long.</exception>
    public static void Write(Message message, IBufferWriter<byte> target)
    {
        var name = message.idx > 0 ? string.Create(CultureInfo.InvariantCulture, $"{message.func},{message.idx}") : message.func;
        var (nameLength, textLength) = (Encoding.UTF8.GetByteCount(name), Encoding.UTF8.GetByteCount(message.msg));
        if (nameLength >= maxStringLength || textLength >= maxStringLength || nameLength + textLength + 4 > LongestMessage)
            throw new InvalidDataException("Net packet is too big");
        Write(name, nameLength, target);
        Write(message.msg, textLength, target);
    }

    /// <summary>Reads the first message, and removes it from the source. Returns false if it isn't complete yet.</summary>
    /// <exception cref="InvalidDataException">The bytes are no valid message.</exception>
    public static bool TryRead(ref ReadOnlySequence<byte> source, out Message message)
    {
        message = default;
        var reader = new SequenceReader<byte>(source);
        if (!TryRead(ref reader, out var name) || !TryRead(ref reader, out var text)) return false;
        if (reader.Consumed > LongestMessage) throw new InvalidDataException("Net packet is too big");
        message = Read(name, text);
        source = source.Slice(reader.Position);
        return true;
    }

    private static void Write(string text, int length, IBufferWriter<byte> target)
    {
        var place = target.GetSpan(length + 2);
        BinaryPrimitives.WriteUInt16BigEndian(place, (ushort)length);
        Encoding.UTF8.GetBytes(text, place[2..]);
        target.Advance(length + 2);
    }

    private static bool TryRead(ref SequenceReader<byte> reader, out string text)
    {
        text = "";
        if (!reader.TryReadBigEndian(out short signed)) return false;
        var length = (ushort)signed;
        if (length >= maxStringLength) throw new InvalidDataException("Net packet is too big");
        if (!reader.TryReadExact(length, out var bytes)) return false;
        text = Encoding.UTF8.GetString(bytes);
        return true;
    }

    private static Message Read(string name, string text)
    {
        var parts = name.Split(',');
        if (parts.Length == 1) return new(name, text);
        return int.TryParse(parts[1], CultureInfo.InvariantCulture, out var idx) ? new(parts[0], text, idx)
            : throw new InvalidDataException($"\"{parts[1]}\" isn't the number of a player");
    }
}
