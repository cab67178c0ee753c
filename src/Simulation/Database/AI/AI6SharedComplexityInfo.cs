namespace VL2.Database;

/// <summary>How quick and how careful an opponent is, for all records of the same difficulty.</summary>
public sealed class AI6SharedComplexityInfo : DataAsset
{
    // The seconds from one decision to the next. Between these it is as fast as the people in the match.
    public float minDelay;
    public float maxDelay;

    /// <summary>It keeps a pace of its own, in the middle.</summary>
    public bool ignoreAverageActionTime;

    // From how many buildings it sends at once; 0 for any number.
    public int attackLimitPerUpdate;
    public int defenseLimitPerUpdate;

    /// <summary>It builds at one place at a time.</summary>
    public bool limitOneUpgrade;

    /// <summary>Its groups set out at different times, so that they arrive together.</summary>
    public bool structuredAttacks;

    /// <summary>
    /// From where it thinks its attacks come: at 0 from its nearest building, at 1 from its farthest. The farther, the more it wants to
    /// send, and the more it builds instead.
    /// </summary>
    public float attackDistanceSafety = 1;

    /// <summary>The part of the enemies nearby for whom it keeps units at home.</summary>
    public float reserveUnitsForCounterAttackFactor;

    /// <summary>
    /// With so large a part of the most units that there can be, it keeps them at home only because of people: computer players who are all as
    /// careful would wait for each other until time runs out.
    /// </summary>
    public float fullArmy = float.PositiveInfinity;

    // How much faster than others it gains morale, and loses it.
    public float increaseMoraleCoefficient = 1;
    public float decreaseMoraleCooldownCoefficient = 1;

    /// <summary>So many seconds before the land on which it can act moves on or shrinks, it leaves what will be lost.</summary>
    public float foresight;

    /// <summary>It sends no smaller groups to attack.</summary>
    public int minGroupSize = 16;
}
