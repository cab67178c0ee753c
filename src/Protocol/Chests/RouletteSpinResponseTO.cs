namespace VL2.ServerApi;

/// <summary>Answer of one roulette spin.</summary>
public sealed class RouletteSpinResponseTO : ModelTO
{
    public int index;
    public int step;
    public int gems;
    public int nextGems;
}
