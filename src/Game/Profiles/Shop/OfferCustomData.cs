namespace VL2.Profiles;

/// <summary>How an offer is shown, and where.</summary>
public sealed class OfferCustomData
{
    public bool isHot;
    public bool isFullScreen;

    /// <summary>It may open by itself.</summary>
    public bool showAuto;

    /// <summary>It is shown beside its chain, not in it.</summary>
    public bool isMain;
    public string[] placements = [];
    public string style = "gold";
    public string iconMini = "", customClass = "", customHeaderKey = "";
    public string backImage = "", backMultiImage = "", backHeaderImage = "", backShopImage = "";
}
