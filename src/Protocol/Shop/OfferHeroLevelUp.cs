namespace VL2.ServerApi;

/// <summary>Data of the hero level-up trigger.</summary>
public sealed class OfferHeroLevelUp : ModelTO
{
    public int heroLevel;
}
