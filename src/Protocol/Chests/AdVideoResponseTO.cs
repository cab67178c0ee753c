namespace VL2.ServerApi;

/// <summary>Answer of a rewarded advert.</summary>
public sealed class AdVideoResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
    public BoostersBurnTO? boostersBurn;
}
