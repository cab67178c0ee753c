using KX.Content;

namespace VL2.Database;

// The layers from which records derive. T is the record's own class.

public abstract class DatabaseItem<T> : DatabaseItemBase;

/// <summary>A record with a title, icons and a description.</summary>
public abstract class DatabaseItemInfo<T> : DatabaseItem<T>, IDatabaseItemInfo
{
    public LocalizationKey title;
    public LocalizationKey description;
    public PictureId iconSmallResource;
    public PictureId iconResource;
    public PictureId iconLargeResource;

    public virtual LocalizationKey GetTitle() => title;

    public virtual LocalizationKey GetDescription() => description;

    public virtual PictureId GetIconResource(IconSize size) => size.Choose(iconSmallResource, iconResource, iconLargeResource);
}

/// <summary>A record that the game server knows by <see cref="clientId"/>.</summary>
public abstract class DatabaseServerItem<T> : DatabaseItem<T>
{
    public int clientId;
}

public abstract class DatabaseServerItemInfo<T> : DatabaseItemInfo<T>
{
    public int clientId;
}
