using KX.Content;
using VL2.Database;

namespace VL2.UI.Popups;

/// <summary>What the player is asked before something is done for good.</summary>
public sealed class ConfirmationPopupSourceInfo : DataAsset
{
    public LocalizationKey header;
    public LocalizationKey text;
    public LocalizationKey buttonOk;
    public LocalizationKey buttonCancel;
    public PictureId customOkIconImage;
    public PictureId customCancelIconImage;

    /// <summary>Whether closing the popup without an answer means no.</summary>
    public bool sendCancelOnHide = true;
}
