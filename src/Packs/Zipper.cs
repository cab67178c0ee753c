using System.Buffers.Binary;
using System.Text;
using ICSharpCode.SharpZipLib.BZip2;

namespace VL2.Packs;

/// <summary>Makes texts small. Four bytes tell the text's length, and a BZip2 stream follows.</summary>
public static class Zipper
{
    private const int CharactersOfBlock = 100_000, LargestBlock = 9;

    /// <param name="text">A text of nothing but ASCII.</param>
    public static byte[] ZipString(string text)
    {
        using var zipped = new MemoryStream();
        var length = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(length, text.Length);
        zipped.Write(length);
        var block = int.Min(1 + text.Length / CharactersOfBlock, LargestBlock); // takes memory, whether it is full or not
        using (var packer = new BZip2OutputStream(zipped, block) { IsStreamOwner = false }) packer.Write(Encoding.ASCII.GetBytes(text));
        return zipped.ToArray();
    }

    /// <param name="longest">The greatest length that is believed, before any memory is taken for the text.</param>
    /// <exception cref="InvalidDataException">It is damaged, or too long.</exception>
    public static string UnzipString(byte[] zipped, int longest)
    {
        if (zipped.Length < sizeof(int)) throw new InvalidDataException("Its text is missing");
        var length = BinaryPrimitives.ReadInt32LittleEndian(zipped);
        if (length < 0 || length > longest) throw new InvalidDataException($"Its text has more than {longest} letters");
        var text = new byte[length];
        try
        {
            using var unpacker = new BZip2InputStream(new MemoryStream(zipped, sizeof(int), zipped.Length - sizeof(int)));
            if (unpacker.ReadAtLeast(text, length, throwOnEndOfStream: false) < length) throw new InvalidDataException("Its text ends too early");
        }
        catch (Exception error) when (error is not InvalidDataException) // whatever a damaged stream leads to
        {
            throw new InvalidDataException($"Its text is damaged: {error.Message}", error);
        }
        return Encoding.ASCII.GetString(text);
    }
}
