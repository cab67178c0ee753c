using KX.Content;

namespace VL2.Database;

public interface IDatabaseItemBase
{
    /// <summary>Puts back what a use has changed, before the record is used again.</summary>
    void ResetToDefault();
}

public interface IDatabaseItem : IDatabaseItemBase;

public interface IDatabaseMonoItem : IDatabaseItemBase;

/// <summary>Something with a title and a picture, to be shown in a list.</summary>
public interface IDatabaseItemBaseInfo
{
    LocalizationKey GetTitle();

    PictureId GetIconResource(IconSize size);
}

public interface IDatabaseItemInfo : IDatabaseItemBaseInfo
{
    LocalizationKey GetDescription();
}

/// <summary>A record whose values a screen can ask for by the names of tags.</summary>
public interface IDatabaseTagItem
{
    bool GetData(string tag, out TagData data);

    /// <summary>A screen is about to show this record; it can name further records whose tags count.</summary>
    void OnBind(ITagTarget target);
}

/// <summary>The part of a screen that shows values by their tags.</summary>
public interface ITagTarget
{
    void Bind(IDatabaseTagItem? source);
}
