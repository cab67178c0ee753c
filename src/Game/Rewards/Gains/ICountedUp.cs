namespace VL2.Rewards;

/// <summary>Shows something that was won.</summary>
internal interface ICountedUp
{
    /// <param name="isCounting">Otherwise it is there at once, also if it is being counted: the player has no time for it.</param>
    void CountUp(bool isCounting);

    /// <summary>What to say of it to somebody who has never won any. None for what explains itself.</summary>
    GainLesson? lesson => null;
}
