using System.Text;

/// <summary>
/// Turns text into UTF-8 bytes without allocating: the buffers are made once and used again.
/// More characters or bytes than the capacity are an error.
/// </summary>
public class BufferedStringUTF8(int capacity)
{
    private readonly char[] stringBuffer = new char[capacity];
    private int position;

    /// <summary>The bytes of the last encoding; valid up to <see cref="EncodedLength"/>.</summary>
    public byte[] EncodedString { get; } = new byte[capacity];

    public int EncodedLength { get; private set; }

    public void Append(string stringToAppend)
    {
        stringToAppend.CopyTo(stringBuffer.AsSpan(position));
        position += stringToAppend.Length;
    }

    /// <summary>Encodes what was appended since the last reset.</summary>
    public void Encode() => Encode(stringBuffer.AsSpan(0, position));

    /// <summary>Encodes this text alone; what was appended stays.</summary>
    public void EncodeImmediate(string stringToEncode) => Encode(stringToEncode);

    public void Reset()
    {
        EncodedLength = 0;
        position = 0;
    }

    private void Encode(ReadOnlySpan<char> text) => EncodedLength = Encoding.UTF8.GetBytes(text, EncodedString);
}
