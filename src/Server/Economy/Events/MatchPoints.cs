namespace Server.Economy;

/// <summary>What a match brings for an event.</summary>
public sealed class MatchPoints
{
    public required int win;
    public required int defeat;
}
