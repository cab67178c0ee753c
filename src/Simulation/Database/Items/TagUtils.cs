/*
 * Answers a request for a named value of a record: GetData searches the given entries first, and
 * only if none matches does BuiltIn make a value from the record's title, description or icons.
 */
using KX;

namespace VL2.Database;

public static class TagUtils
{
    /// <summary>A record's own tags come before those that every record with a title, description or icon has.</summary>
    public static bool GetData(string tag, object databaseItem, TagData[]? items, out TagData data)
    {
        foreach (var item in items ?? [])
        {
            // The first entry with the tag wins, even over a built-in name, and keeps its own
            // colour.
            if (item.tag != tag) continue;
            data = item;
            return true;
        }
        data = default;
        if (BuiltIn(tag, databaseItem) is not { } found) return false;
        data = found with { tag = tag, color = Color.white };
        return true;
    }

    /// <summary>
    /// The icon cases set no type because the default, 0, is already Image. An unknown tag, or a
    /// record without the needed interface, gives null.
    /// </summary>
    private static TagData? BuiltIn(string tag, object item) => (tag, item) switch
    {
        ("title", IDatabaseItemBaseInfo info) => new TagData { type = TagData.Type.Text, key = info.GetTitle() },
        ("description", IDatabaseItemInfo info) => new TagData { type = TagData.Type.Text, key = info.GetDescription() },
        ("icon_small", IDatabaseItemBaseInfo info) => new TagData { image = info.GetIconResource(IconSize.Small) },
        ("icon_normal", IDatabaseItemBaseInfo info) => new TagData { image = info.GetIconResource(IconSize.Normal) },
        ("icon_large", IDatabaseItemBaseInfo info) => new TagData { image = info.GetIconResource(IconSize.Large) },
        _ => null,
    };
}
