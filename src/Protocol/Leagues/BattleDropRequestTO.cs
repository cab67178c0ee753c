namespace VL2.ServerApi;

/// <summary>Asks what a match has done for a hero's league.</summary>
public sealed class BattleDropRequestTO : ModelTO
{
    public int heroId;
}
