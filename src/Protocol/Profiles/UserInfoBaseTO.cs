namespace VL2.ServerApi;

/// <summary>Identity, level and league of a user.</summary>
public class UserInfoBaseTO : ModelTO
{
    public long userId;
    public bool premiumFlag;
    public string? name;
    public int exp;
    public int leagueIndex;
    public int leaguePlace;
    public int leagueRating;
    public int bestLeagueIndex;
    public int bestLeagueRating;
    public int passiveTier;
    public float passiveTierProgress;
    public int botConfigId;
}
