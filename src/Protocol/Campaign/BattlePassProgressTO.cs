namespace VL2.ServerApi;

/// <summary>Battle-pass tokens earned by one battle.</summary>
public struct BattlePassProgressTO
{
    public int gameOutcomeTokens;
    public int questRewardTokens;

    public readonly int GetTotalTokens() => gameOutcomeTokens + questRewardTokens;
}
