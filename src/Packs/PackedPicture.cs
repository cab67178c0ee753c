using System.Buffers.Binary;
using System.Security.Cryptography;

namespace VL2.Packs;

/// <summary>A map's own picture, as a PNG file. Its name contains a hash of the file, so different pictures never have the same name.</summary>
public sealed class PackedPicture : ByteSerializer
{
    /// <summary>The beginning of every packed picture's name. No picture of the game itself has a name like this.</summary>
    public const string Folder = "own/";

    /// <summary>The maximum width and height of a picture in pixels.</summary>
    public const int MaxSide = 1024;
    private const int HeaderLength = 24;

    /// <summary>The signature of all PNG files, and the header of the chunk that contains the picture's width and height.</summary>
    private static readonly byte[] beginning = [0x89, .. "PNG\r\n"u8, 0x1a, (byte)'\n', 0, 0, 0, 13, .. "IHDR"u8];

    private byte[] bytes = [];

    /// <summary>Creates an empty picture, which is filled when a pack is read.</summary>
    public PackedPicture() { }

    /// <exception cref="InvalidDataException">The file is no PNG, or the picture is too large.</exception>
    public PackedPicture(byte[] file)
    {
        bytes = file;
        Check();
    }

    public byte[] file => bytes;

    /// <summary>The number of pixels in the picture.</summary>
    public int points => CountPixels(bytes);

    /// <summary>The name by which the map's text refers to the picture.</summary>
    public string name => field ??= Folder + Convert.ToHexStringLower(SHA256.HashData(bytes).AsSpan(0, 16));

    protected override void Fill(FIFOBuffer buffer)
    {
        buffer.FillValType(ref bytes);
        Check();
    }

    private void Check()
    {
        if (FindError(bytes) is { } error) throw new InvalidDataException(error);
    }

    /// <summary>Checks the signature, the width and the height of a PNG file. The rest of the file isn't checked.</summary>
    /// <returns>The reason why the file can't be used; null if there is none.</returns>
    public static string? FindError(ReadOnlySpan<byte> file)
    {
        if (file.Length < HeaderLength || !file.StartsWith(beginning)) return "This picture is no PNG";
        var (width, height) = ReadSize(file);
        return width is > 0 and <= MaxSide && height is > 0 and <= MaxSide ? null
            : $"This picture has {width} x {height} points, and {MaxSide} x {MaxSide} are the most";
    }

    /// <summary>Returns the number of pixels in a valid picture.</summary>
    public static int CountPixels(ReadOnlySpan<byte> file)
    {
        var (width, height) = ReadSize(file);
        return (int)(width * height);
    }

    private static (uint width, uint height) ReadSize(ReadOnlySpan<byte> file)
        => (BinaryPrimitives.ReadUInt32BigEndian(file[16..]), BinaryPrimitives.ReadUInt32BigEndian(file[20..]));
}
