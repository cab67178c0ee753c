namespace VL2.ServerApi;

/// <summary>Trophy points earned by one battle, by source.</summary>
public struct HeroProgressTO
{
    public int tokensBase;
    public int tokensHeroPass;
    public int tokensBattlePass;
    public int tokensWinPlayers;
}
