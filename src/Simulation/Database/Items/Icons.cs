using KX.Content;

namespace VL2.Database;

public enum IconSize : byte
{
    Small,
    Normal,
    Large,
}

public static class IconSizeExt
{
    /// <summary>The picture for a size; the normal one if that size has none.</summary>
    internal static PictureId Choose(this IconSize size, PictureId small, PictureId normal, PictureId large)
    {
        var chosen = size switch { IconSize.Small => small, IconSize.Large => large, _ => normal };
        return chosen.isEmpty ? normal : chosen;
    }
}
