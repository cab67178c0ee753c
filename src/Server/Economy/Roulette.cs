namespace Server.Economy;

/// <summary>The daily wheel of the market. The first spin is free.</summary>
public sealed class Roulette
{
    /// <summary>The prices of further spins on the same day. After these, the wheel can't be turned until the next day.</summary>
    public required Price[] further;

    /// <summary>The prizes, in the order in which they lie around the wheel.</summary>
    public required Wheel.WheelField[] fields;
}
