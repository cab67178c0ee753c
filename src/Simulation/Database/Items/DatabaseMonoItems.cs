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

    public virtual LocalizationKey GetDescription() => description;

    public virtual LocalizationKey GetTitle() => title;

    public virtual PictureId GetIconResource(IconSize size) => IconItem.Choose(size, iconSmallResource, iconResource, iconLargeResource);
}

public abstract class DatabaseServerMonoItem<T> : DatabaseMonoItem<T>
{
    public int clientId;
}

public abstract class DatabaseServerMonoItemInfo<T> : DatabaseMonoItemInfo<T>
{
    public int clientId;
}

public abstract class DatabaseMonoTagItem<T> : DatabaseMonoItemBase, IDatabaseItem, IDatabaseTagItem
{
    public TagData[]? items;

    public virtual bool GetData(string tag, out TagData data) => TagUtils.GetData(tag, this, items, out data);

    public virtual void OnBind(ITagTarget target) { }
}

public abstract class DatabaseMonoTagItemInfo<T> : DatabaseMonoItemInfo<T>, IDatabaseItem, IDatabaseTagItem
{
    public TagData[]? items;

    public virtual bool GetData(string tag, out TagData data) => TagUtils.GetData(tag, this, items, out data);

    public virtual void OnBind(ITagTarget target) { }
}

public abstract class DatabaseServerMonoTagItem<T> : DatabaseMonoTagItem<T>
{
    public int clientId;
}
