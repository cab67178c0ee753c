namespace VL2.ServerApi;

public sealed class TakeQuestLeagueAwardTO : ModelTO
{
    public int[]? heroIds;
}
