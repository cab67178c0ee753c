namespace VL2.ServerApi;

/// <summary>A turn of the wheel of the day.</summary>
public sealed class RouletteSpinResponseTO : ModelTO
{
    /// <summary>Where it stops.</summary>
    public int index;

    /// <summary>Which turn of the day it was, from 1.</summary>
    public int step;

    /// <summary>What it has cost, and what the next one costs.</summary>
    public int gems;
    public int nextGems;
}
