namespace VL2.Matches;

/// <summary>A part of the end window that shows something won.</summary>
internal interface ICountedUp
{
    /// <param name="isCounting">Otherwise it is there at once, also if it is being counted: the player has no time for it.</param>
    void CountUp(bool isCounting);
}
