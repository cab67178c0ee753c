namespace VL2.Rewards;

/// <summary>Shows something that was won.</summary>
internal interface ICountedUp
{
    /// <param name="isCounting">Otherwise it is there at once, also if it is being counted: the player has no time for it.</param>
    void CountUp(bool isCounting);
}
