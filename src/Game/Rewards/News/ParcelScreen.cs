using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>Says who has sent the parcels that have come.</summary>
public sealed class ParcelScreen : DropNewsScreen
{
    private const int MostNames = 5;

    private static readonly InfoPopupSourceInfo info
        = new() { image = "icon/parcel", header = "Parcel|Title", text = "Parcel|Text", button = "Parcel|Open", showCloseButton = true };

    public void OnParametersPass(string[] senders)
        => OnParametersPass(info, string.Join(", ", senders.Take(MostNames)) + (senders.Length > MostNames ? " …" : ""));
}
