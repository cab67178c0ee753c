using KX.Content;

namespace VL2.Database;

/// <summary>A record that can be found in the database.</summary>
public abstract class DatabaseItemBase : IdentifiedAsset;

// The classes from which records derive. T is the record's own class.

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

/// <summary>
/// A record that is reached only through the records that refer to it, such as a skill or the script of a map. Queries don't find it.
/// </summary>
public abstract class DatabaseMonoItemBase : IdentifiedAsset;

// The counterparts of the classes above, for records that queries don't find.

public abstract class DatabaseMonoItem<T> : DatabaseMonoItemBase;

public abstract class DatabaseMonoItemInfo<T> : DatabaseMonoItem<T>, IDatabaseItemInfo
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

public abstract class DatabaseServerMonoItem<T> : DatabaseMonoItem<T>
{
    public int clientId;
}

/// <summary>Something with a title, a description and icons.</summary>
public interface IDatabaseItemInfo
{
    LocalizationKey GetTitle();

    LocalizationKey GetDescription();

    PictureId GetIconResource(IconSize size);
}
