using KX.Content;
using KX.Engine;

namespace VL2.Database;

// The layers from which records derive. T is the record's own class.

public abstract class DatabaseItem<T> : DatabaseItemBase;

/// <summary>A record with a title and icons.</summary>
public abstract class DatabaseItemBaseInfo<T> : DatabaseItem<T>, IDatabaseItemBaseInfo
{
    public LocalizationKey title;
    public IconItem[]? iconsPerPlatform;
    public PictureId iconSmallResource;
    public PictureId iconResource;
    public PictureId iconLargeResource;

    public virtual LocalizationKey GetTitle() => title;

    public virtual PictureId GetIconResource(IconSize size)
        => iconsPerPlatform?.FirstOrDefault(item => item.IsValid(Platform.Running)) is { } own
            ? own.GetIconResource(size)
            : IconItem.Choose(size, iconSmallResource, iconResource, iconLargeResource);
}

/// <summary>A record with a title and icons that are the same on every platform.</summary>
public abstract class DatabaseItemResourceBaseInfo<T> : DatabaseItem<T>, IDatabaseItemBaseInfo
{
    public LocalizationKey title;
    public PictureId iconSmall;
    public PictureId icon;
    public PictureId iconLarge;

    public virtual LocalizationKey GetTitle() => title;

    public virtual PictureId GetIconResource(IconSize size) => IconItem.Choose(size, iconSmall, icon, iconLarge);
}

/// <summary>A record with a title, icons and a description.</summary>
public abstract class DatabaseItemInfo<T> : DatabaseItemBaseInfo<T>, IDatabaseItemInfo
{
    public LocalizationKey description;

    public virtual LocalizationKey GetDescription() => description;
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

/// <summary>A record that shows values of its own in screens.</summary>
public abstract class DatabaseTagItem<T> : DatabaseItem<T>, IDatabaseTagItem
{
    public TagData[]? items;

    public virtual bool GetData(string tag, out TagData data) => TagUtils.GetData(tag, this, items, out data);

    public virtual void OnBind(ITagTarget target) { }
}

public abstract class DatabaseTagItemInfo<T> : DatabaseItemInfo<T>, IDatabaseTagItem
{
    public TagData[]? items;

    public virtual bool GetData(string tag, out TagData data) => TagUtils.GetData(tag, this, items, out data);

    public virtual void OnBind(ITagTarget target) { }
}

public abstract class DatabaseServerTagItemInfo<T> : DatabaseServerItemInfo<T>, IDatabaseTagItem
{
    public TagData[]? items;

    public virtual bool GetData(string tag, out TagData data) => TagUtils.GetData(tag, this, items, out data);

    public virtual void OnBind(ITagTarget target) { }
}
