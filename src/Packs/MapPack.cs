using System.Security.Cryptography;
using System.Text;

namespace VL2.Packs;

/// <summary>
/// One map as one file, for friends and for matches with them: the text of the map's record, and the map's own pictures. A pack is nothing but
/// data, and whoever reads one believes nothing of it. What the text says is looked at later, with the records to which it refers.
/// </summary>
public sealed class MapPack : ByteSerializer
{
    /// <summary>The longest file, in bytes.</summary>
    public const int Longest = 2 * 1024 * 1024;

    /// <summary>The longest text of a map, in characters. The largest maps of the game need a fifth of it.</summary>
    public const int LongestText = 512 * 1024;

    /// <summary>
    /// The most points of all pictures together. Each point takes four bytes of memory when it is shown, however small the file is.
    /// </summary>
    private const int LargestPictures = 24 * 1024 * 1024;

    public const string Ending = ".uab";

    /// <summary>Every file begins with this number, which reads "VMP1". Another form of the files gets another number.</summary>
    private const int ThisForm = 0x31504d56;

    /// <summary>The length of a mark, in bytes: so long that no two maps ever have the same one.</summary>
    private const int MarkLength = 16;

    private int form = ThisForm;
    private byte[] zipped = [];
    private List<PackedPicture> packedPictures = [];

    private MapPack() { }

    /// <param name="text">The text of the map's record.</param>
    /// <param name="pictures">The map's own pictures that the text names.</param>
    /// <exception cref="InvalidDataException">It is too long.</exception>
    public MapPack(string text, IEnumerable<PackedPicture> pictures)
    {
        (this.text, packedPictures) = (Escape(text), [.. pictures]);
        if (this.text.Length > LongestText) throw new InvalidDataException($"Its text has more than {LongestText} letters");
        CheckPictures();
    }

    public string text { get; private set; } = "";

    public IReadOnlyList<PackedPicture> pictures => packedPictures;

    /// <summary>How many bytes of memory the pack takes.</summary>
    public long size => sizeof(char) * (long)text.Length + zipped.Length + packedPictures.Sum(picture => (long)picture.file.Length);

    /// <summary>Names exactly this state of exactly this map. Any change leads to another mark.</summary>
    public string mark => field ??= Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(string.Join('\n',
        pictures.Select(picture => picture.name).Order(StringComparer.Ordinal).Append(text)))).AsSpan(0, MarkLength));

    /// <summary>Whether a file has the name of a pack. Some systems write the ending in capitals.</summary>
    public static bool IsNamed(string file) => Path.GetExtension(file).Equals(Ending, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether this text can be the mark of a pack.</summary>
    public static bool IsMark(string text) => text.Length == 2 * MarkLength && text.All(char.IsAsciiHexDigitLower);

    /// <exception cref="InvalidDataException">It is too long.</exception>
    public byte[] ToBytes()
    {
        if (zipped.Length == 0) zipped = Zipper.ZipString(text);
        var bytes = Serialize().GetBytes();
        return bytes.Length <= Longest ? bytes : throw new InvalidDataException($"It has more than {Longest} bytes: leave out a picture");
    }

    /// <exception cref="InvalidDataException">It is no pack, or damaged, or too large.</exception>
    public static MapPack Read(byte[] bytes)
    {
        if (bytes.Length > Longest) throw new InvalidDataException($"It has more than {Longest} bytes");
        var pack = new MapPack();
        var buffer = pack.Deserialize(new FIFOBuffer().SetBytes(bytes));
        if (buffer.counter < bytes.Length) throw new InvalidDataException("Something stands behind its end");
        pack.text = Zipper.UnzipString(pack.zipped, LongestText);
        return pack;
    }

    protected override void Fill(FIFOBuffer buffer)
    {
        buffer.Fill(ref form);
        if (form != ThisForm) throw new InvalidDataException("It is no map, or one for a newer game");
        buffer.FillValType(ref zipped).FillRefType(ref packedPictures, sizeof(int));
        CheckPictures();
    }

    private void CheckPictures()
    {
        if (packedPictures.Sum(picture => (long)picture.points) > LargestPictures)
            throw new InvalidDataException($"Its pictures have more than {LargestPictures} points together: leave one out");
    }

    /// <summary>Writes all characters beyond ASCII as JSON allows it, such as \u00e4 for ä.</summary>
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
