namespace Server.Economy;

/// <summary>The wheel of the day at the market. Its first turn is free.</summary>
public sealed class Roulette
{
    /// <summary>What each further turn of a day costs. When these are used up, the next one comes tomorrow.</summary>
    public required Price[] further;

    /// <summary>The prizes, in the order in which they lie around the wheel.</summary>
    public required Wheel.Field[] fields;
}
