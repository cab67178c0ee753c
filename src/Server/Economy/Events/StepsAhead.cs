namespace Server.Economy;

/// <summary>The next steps of the road of an event, for whoever has its pass.</summary>
public sealed class StepsAhead
{
    public required int steps;
    public required Price price;
}
