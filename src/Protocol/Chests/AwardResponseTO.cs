namespace VL2.ServerApi;

/// <summary>Answer of taking an award.</summary>
public sealed class AwardResponseTO : ModelTO
{
    public int gold;
    public int gems;
}
