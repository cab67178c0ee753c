using System.Buffers.Binary;
using System.Text;
using ICSharpCode.SharpZipLib.BZip2;

namespace VL2.Packs;

/// <summary>Compresses texts. The result contains the length of the text in four bytes, and then a BZip2 stream.</summary>
public static class Zipper
{
    private const int CharactersOfBlock = 100_000, LargestBlock = 9;

    /// <param name="text">A text that contains only ASCII characters.</param>
    public static byte[] ZipString(string text)
    {
        using var zipped = new MemoryStream();
        var length = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(length, text.Length);
        zipped.Write(length);
        var block = int.Min(1 + text.Length / CharactersOfBlock, LargestBlock); // a whole block is allocated, so short texts get a smaller one
        using (var packer = new BZip2OutputStream(zipped, block) { IsStreamOwner = false }) packer.Write(Encoding.ASCII.GetBytes(text));
        return zipped.ToArray();
    }

    /// <param name="maxLength">The maximum length of the text. It is checked before memory is allocated for the text.</param>
    /// <exception cref="InvalidDataException">The data is damaged, or the text is too long.</exception>
    public static string UnzipString(byte[] zipped, int maxLength)
    {
        if (zipped.Length < sizeof(int)) throw new InvalidDataException("Its text is missing");
        var length = BinaryPrimitives.ReadInt32LittleEndian(zipped);
        if (length < 0 || length > maxLength) throw new InvalidDataException($"Its text has more than {maxLength} letters");
        var text = new byte[length];
        try
        {
            using var unpacker = new BZip2InputStream(new MemoryStream(zipped, sizeof(int), zipped.Length - sizeof(int)));
            if (unpacker.ReadAtLeast(text, length, throwOnEndOfStream: false) < length) throw new InvalidDataException("Its text ends too early");
        }
        catch (Exception error) when (error is not InvalidDataException) // a damaged stream can cause any exception
        {
            throw new InvalidDataException($"Its text is damaged: {error.Message}", error);
        }
        return Encoding.ASCII.GetString(text);
    }
}
