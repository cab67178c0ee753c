namespace Server.Economy;

/// <summary>The pass of an event, and some steps of its road at once.</summary>
public sealed class PassWithLevels
{
    public required int levels;
    public required Price price;
}
