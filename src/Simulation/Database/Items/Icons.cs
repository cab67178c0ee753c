using KX.Content;
using KX.Engine;

namespace VL2.Database;

public enum IconSize : byte
{
    Small,
    Normal,
    Large,
}

/// <summary>The icons of a record on some platforms only.</summary>
public sealed class IconItem
{
    public RuntimePlatform[] platforms = [];
    public PictureId iconSmallResource;
    public PictureId iconResource;
    public PictureId iconLargeResource;

    public bool IsValid(RuntimePlatform platform) => platforms.Contains(platform);

    public PictureId GetIconResource(IconSize size) => Choose(size, iconSmallResource, iconResource, iconLargeResource);

    /// <summary>The picture for a size, or the normal one where there is none.</summary>
    internal static PictureId Choose(IconSize size, PictureId small, PictureId normal, PictureId large)
    {
        var chosen = size switch { IconSize.Small => small, IconSize.Large => large, _ => normal };
        return chosen.isEmpty ? normal : chosen;
    }
}
