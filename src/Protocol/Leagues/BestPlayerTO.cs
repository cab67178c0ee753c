namespace VL2.ServerApi;

public sealed class BestPlayerTO : ModelTO
{
    public int position;
    public long userId;
    public string? name;
    public int rating;
    public int wins;
}
