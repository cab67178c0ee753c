namespace VL2.Profiles;

/// <summary>How an offer is shown, and where.</summary>
public sealed class OfferCustomData
{
    /// <summary>Whether the offer may open by itself.</summary>
    public bool showAuto;

    /// <summary>Whether the offer is shown beside its chain, not in it.</summary>
    public bool isMain;
}
