using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using KX.Content;
using Stage.Drawing;
using VL2.Packs;

namespace VL2.Database;

/// <summary>The pictures that have come with maps of players, or that somebody puts on one.</summary>
public static partial class OwnPictures
{
    private const int LongestSide = 512;

    private static readonly ConcurrentDictionary<string, PackedPicture> known = [];

    /// <summary>Takes a picture of any usual kind, such as a photo. Larger ones become smaller.</summary>
    /// <returns>The name by which a map can show the picture from now on.</returns>
    /// <exception cref="InvalidDataException">The file is no picture.</exception>
    public static PictureId Add(byte[] file)
    {
        var picture = new PackedPicture(PhotoFiles.ToPng(file, LongestSide) ?? throw new InvalidDataException("This is no picture"));
        Add([picture]);
        return picture.name;
    }

    internal static void Add(IEnumerable<PackedPicture> pictures)
    {
        foreach (var picture in pictures)
            if (known.TryAdd(picture.name, picture)) PhotoFiles.Add(picture.name, picture.file);
    }

    /// <summary>The pictures that the text of a map names.</summary>
    internal static PackedPicture[] FindIn(string text)
        => [.. Name().Matches(text).Select(name => known.GetValueOrDefault(name.Value)).OfType<PackedPicture>().Distinct()];

    [GeneratedRegex(PackedPicture.Folder + "[0-9a-f]{32}")]
    private static partial Regex Name();
}
