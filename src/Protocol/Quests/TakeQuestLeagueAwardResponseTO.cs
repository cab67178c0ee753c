namespace VL2.ServerApi;

public sealed class TakeQuestLeagueAwardResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
    public ProfileResponseTO.QuestsTO? profileQuests;
}
