namespace VL2.ServerApi;

/// <summary>Asks whom somebody would meet if no people come.</summary>
public sealed class OpponentInfoTO : ModelTO
{
    public int heroId;

    /// <summary>The event whose battle they want; 0 for any other.</summary>
    public int conditions;
}
