namespace VL2.ServerApi;

public sealed class LeagueUserTO : ModelTO
{
    public int position;
    public long userId;
    public string? name;
    public int rating;
    public int positionDelta;
}
