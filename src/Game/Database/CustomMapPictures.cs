using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using KX.Content;
using Stage.Drawing;
using VL2.Packs;

namespace VL2.Database;

/// <summary>The pictures that came with players' maps, or that the player has added to a map.</summary>
public static partial class CustomMapPictures
{
    private const int LongestSide = 512;

    private static readonly ConcurrentDictionary<string, PackedPicture> known = [];

    /// <summary>Adds a picture in any common format, such as a photo. Large pictures are scaled down.</summary>
    /// <returns>The name by which maps can refer to the picture.</returns>
    /// <exception cref="InvalidDataException">The file can't be used as a picture.</exception>
    public static PictureId Add(byte[] file)
    {
        var picture = new PackedPicture(BitmapFiles.ToPng(file, LongestSide) ?? throw new InvalidDataException("The file isn't a picture"));
        Add([picture]);
        return picture.name;
    }

    internal static void Add(IEnumerable<PackedPicture> pictures)
    {
        foreach (var picture in pictures)
            if (known.TryAdd(picture.name, picture)) BitmapFiles.Add(picture.name, picture.file);
    }

    /// <summary>The pictures to which the text of a map refers.</summary>
    internal static PackedPicture[] FindIn(string text)
        => [.. Name().Matches(text).Select(name => known.GetValueOrDefault(name.Value)).OfType<PackedPicture>().Distinct()];

    [GeneratedRegex(PackedPicture.Folder + "[0-9a-f]{32}")]
    private static partial Regex Name();
}
