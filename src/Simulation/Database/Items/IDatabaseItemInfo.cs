using KX.Content;

namespace VL2.Database;

/// <summary>Something that can be shown in a list.</summary>
public interface IDatabaseItemInfo
{
    LocalizationKey GetTitle();

    LocalizationKey GetDescription();

    PictureId GetIconResource(IconSize size);
}
