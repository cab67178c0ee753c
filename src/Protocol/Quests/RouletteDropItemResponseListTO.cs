namespace VL2.ServerApi;

/// <summary>Answer of a spin.</summary>
public sealed class RouletteDropItemResponseListTO : ModelTO
{
    public RouletteDropItemResponseTO[]? drops;
    public RouletteLiveActivityContentItem.RouletteRewardTO[]? cargoes;
    public RouletteLiveActivityContentItem.RollCostTO[]? price;
    public int availableSpinCount;
}
