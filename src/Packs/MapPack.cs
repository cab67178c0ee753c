using System.Security.Cryptography;
using System.Text;

namespace VL2.Packs;

/// <summary>
/// A player's map in a single file: the text of the map's record, and the map's own pictures. Packs are untrusted input, and this class doesn't check
/// the content of the text.
/// </summary>
public sealed class MapPack : ByteSerializer
{
    /// <summary>The maximum size of a file in bytes.</summary>
    public const int MaxBytes = 2 * 1024 * 1024;

    /// <summary>The maximum length of a map's text in characters. The largest maps of the game need a fifth of it.</summary>
    public const int MaxTextLength = 512 * 1024;

    /// <summary>
    /// The maximum number of pixels of all pictures together. Each pixel takes four bytes of memory when the picture is shown, however small the file
    /// is.
    /// </summary>
    private const int MaxPixels = 24 * 1024 * 1024;

    public const string Ending = ".uab";

    /// <summary>The number at the beginning of every file, which reads "VMP1". A new file format gets a new number.</summary>
    private const int CurrentFormat = 0x31504d56;

    /// <summary>The number of bytes in a <see cref="mark"/>. Each byte is written as two hex digits.</summary>
    private const int HashLength = 16;

    private int form = CurrentFormat;
    private byte[] zipped = [];
    private List<PackedPicture> packedPictures = [];

    private MapPack() { }

    /// <param name="text">The text of the map's record.</param>
    /// <param name="pictures">The map's own pictures to which the text refers.</param>
    /// <exception cref="InvalidDataException">The text is too long, or the pictures have too many pixels.</exception>
    public MapPack(string text, IEnumerable<PackedPicture> pictures)
    {
        (this.text, packedPictures) = (Escape(text), [.. pictures]);
        if (this.text.Length > MaxTextLength) throw new InvalidDataException($"Its text has more than {MaxTextLength} letters");
        CheckPictures();
    }

    public string text { get; private set; } = "";

    public IReadOnlyList<PackedPicture> pictures => packedPictures;

    /// <summary>The number of bytes that the pack takes in memory.</summary>
    public long size => sizeof(char) * (long)text.Length + zipped.Length + packedPictures.Sum(picture => (long)picture.file.Length);

    /// <summary>A hash of the map's text and pictures, which identifies this exact version of the map.</summary>
    public string mark => field ??= Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(string.Join('\n',
        pictures.Select(picture => picture.name).Order(StringComparer.Ordinal).Append(text)))).AsSpan(0, HashLength));

    /// <summary>Whether a file name has the extension of a pack. Some systems write the extension in capitals.</summary>
    public static bool HasExtension(string file) => Path.GetExtension(file).Equals(Ending, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether this text can be the hash of a pack.</summary>
    public static bool IsHash(string text) => text.Length == 2 * HashLength && text.All(char.IsAsciiHexDigitLower);

    /// <exception cref="InvalidDataException">The file would be too large.</exception>
    public byte[] ToBytes()
    {
        if (zipped.Length == 0) zipped = Zipper.ZipString(text);
        var bytes = Serialize().GetBytes();
        return bytes.Length <= MaxBytes ? bytes : throw new InvalidDataException($"It has more than {MaxBytes} bytes: remove a picture");
    }

    /// <exception cref="InvalidDataException">The bytes aren't a valid pack, or there are too many of them.</exception>
    public static MapPack Read(byte[] bytes)
    {
        if (bytes.Length > MaxBytes) throw new InvalidDataException($"It has more than {MaxBytes} bytes");
        var pack = new MapPack();
        var buffer = pack.Deserialize(new FIFOBuffer().SetBytes(bytes));
        if (buffer.counter < bytes.Length) throw new InvalidDataException("There is extra data after the end of the map");
        pack.text = Zipper.UnzipString(pack.zipped, MaxTextLength);
        return pack;
    }

    protected override void Fill(FIFOBuffer buffer)
    {
        buffer.Fill(ref form);
        if (form != CurrentFormat) throw new InvalidDataException("The file isn't a map, or is one for a newer version of the game");
        buffer.FillValType(ref zipped).FillRefType(ref packedPictures, sizeof(int));
        CheckPictures();
    }

    private void CheckPictures()
    {
        if (packedPictures.Sum(picture => (long)picture.points) > MaxPixels)
            throw new InvalidDataException($"Its pictures have more than {MaxPixels} pixels together: remove one");
    }

    /// <summary>Replaces all characters beyond ASCII with JSON escapes, such as \u00e4 for ä.</summary>
    private static string Escape(string text)
    {
        if (Ascii.IsValid(text)) return text;
        var escaped = new StringBuilder(text.Length + text.Length / 4);
        foreach (var letter in text)
            if (char.IsAscii(letter)) escaped.Append(letter);
            else escaped.Append($"\\u{(int)letter:x4}");
        return escaped.ToString();
    }
}
