using KX.Content;
using VL2.Database;

namespace VL2.UI.Popups;

/// <summary>What a popup says that explains one thing.</summary>
public sealed class InfoPopupSourceInfo : DatabaseItem<InfoPopupSourceInfo>
{
    public LocalizationKey header;
    public LocalizationKey text;
    public LocalizationKey button;
    public PictureId image;
    public bool showCloseButton;
}
