using System.Buffers.Binary;
using System.Security.Cryptography;

namespace VL2.Packs;

/// <summary>A picture of a map's own, as a PNG file. Its name follows from what is in it, so there are never two by one name.</summary>
public sealed class PackedPicture : ByteSerializer
{
    /// <summary>The names of maps' own pictures begin like this, and no picture of the game does.</summary>
    public const string Folder = "own/";

    /// <summary>The longest side of a picture, in points.</summary>
    public const int LongestSide = 1024;
    private const int HeadLength = 24;

    /// <summary>The beginning of all PNG files, and the head of the part that tells the size.</summary>
    private static readonly byte[] beginning = [0x89, .. "PNG\r\n"u8, 0x1a, (byte)'\n', 0, 0, 0, 13, .. "IHDR"u8];

    private byte[] bytes = [];

    /// <summary>An empty one, which a buffer fills when it reads a pack.</summary>
    public PackedPicture() { }

    /// <exception cref="InvalidDataException">The file is no PNG, or the picture is too large.</exception>
    public PackedPicture(byte[] file)
    {
        bytes = file;
        Check();
    }

    public byte[] file => bytes;

    /// <summary>How many points the picture has when it is shown.</summary>
    public int points => CountPoints(bytes);

    /// <summary>The name by which the map's text refers to the picture.</summary>
    public string name => field ??= Folder + Convert.ToHexStringLower(SHA256.HashData(bytes).AsSpan(0, 16));

    protected override void Fill(FIFOBuffer buffer)
    {
        buffer.FillValType(ref bytes);
        Check();
    }

    private void Check()
    {
        if (FindFault(bytes) is { } fault) throw new InvalidDataException(fault);
    }

    /// <summary>Looks only at the beginning of the file, where a PNG tells its size: nobody has to unpack it for that.</summary>
    /// <returns>Why nobody shall show this file; none if all is well.</returns>
    public static string? FindFault(ReadOnlySpan<byte> file)
    {
        if (file.Length < HeadLength || !file.StartsWith(beginning)) return "This picture is no PNG";
        var (width, height) = ReadSize(file);
        return width is > 0 and <= LongestSide && height is > 0 and <= LongestSide ? null
            : $"This picture has {width} x {height} points, and {LongestSide} x {LongestSide} are the most";
    }

    /// <summary>How many points a picture without faults has.</summary>
    public static int CountPoints(ReadOnlySpan<byte> file)
    {
        var (width, height) = ReadSize(file);
        return (int)(width * height);
    }

    private static (uint width, uint height) ReadSize(ReadOnlySpan<byte> file)
        => (BinaryPrimitives.ReadUInt32BigEndian(file[16..]), BinaryPrimitives.ReadUInt32BigEndian(file[20..]));
}
