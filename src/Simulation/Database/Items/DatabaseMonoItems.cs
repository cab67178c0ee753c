/*
 * Layers that add either captions and icons or a clientId to a record with behaviour; the two
 * branches are separate, so neither class supplies both.
 */
using KX.Content;

namespace VL2.Database;

// The same layers for records with behaviour.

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

    /// <summary>
    /// An empty small or large picture gives iconResource instead, so that one is the fallback for
    /// every size.
    /// </summary>
    public virtual PictureId GetIconResource(IconSize size) => size.Choose(iconSmallResource, iconResource, iconLargeResource);
}

public abstract class DatabaseServerMonoItem<T> : DatabaseMonoItem<T>
{
    public int clientId;
}
