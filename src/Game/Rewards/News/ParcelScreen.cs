using KX.Content;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>Says who has sent the parcels that have come, or why.</summary>
public sealed class ParcelScreen : DropNewsScreen
{
    private const int MostNames = 5;

    private static readonly InfoPopupSourceInfo fromPeople = Describe("Parcel|Text"), forReason = Describe("Parcel|Reason");

    public void OnParametersPass(string[] senders)
        => OnParametersPass(fromPeople, string.Join(", ", senders.Take(MostNames)) + (senders.Length > MostNames ? " …" : ""));

    public void OnReasonsPass(string[] reasons) => OnParametersPass(forReason, string.Join('\n', reasons.Take(MostNames)));

    private static InfoPopupSourceInfo Describe(LocalizationKey text)
        => new() { image = "icon/parcel", header = "Parcel|Title", text = text, button = "Parcel|Open", showCloseButton = true };
}
