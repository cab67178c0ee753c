using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Values;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// A worm eats a part of a garrison, and all who come near meanwhile. Then it digs to the way of another building and spits them out: they
/// have forgotten for whom they fought, and march on.
/// </summary>
public sealed partial class PointsWorm : RisingArmyInfo, IMagnetHolder,
    IModifiableEffectRange, IModifiableUnitsCount, IModifiableEffectDurationSingle, IModifiableEffectProportion
{
    /// <summary>Of the garrison, from 0 to 1.</summary>
    public float percentToKillInsidePoint = 0.5f;

    // Seconds until it eats, for which it eats at most, until it leaves the building, and until it comes up elsewhere.
    public float beforeDownsizeDelay = 1;
    [Divisor] public float eatTime = 3;
    public float beforeUpsizeDelay = 1;
    [Divisor] public float unitAppearDelay = 1;

    /// <summary>Then it is full.</summary>
    public float maxEatUnitsCount = 20;

    /// <summary>Whom it pulls into its mouth, around the building.</summary>
    public SkillUnitsFilter unitsFilter = new() { inRange = 0 };
    public Magnet magnetData = new();

    /// <summary>Whose buildings those attack whom it has eaten, seen from the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter targetPointsOwnerFilter;

    /// <summary>So far before such a building they come to light.</summary>
    public float spawnDistanceToPoint = 250;
    public SoundId audioWormEnd;
    public SoundId audioArmyRise;

    Magnet IMagnetHolder.magnet => magnetData;
    float IModifiableUnitsCount.effectUnitsCount { get => maxEatUnitsCount; set => maxEatUnitsCount = value; }
    float IModifiableEffectDurationSingle.effectDuration { get => eatTime; set => eatTime = value; }
    float IModifiableEffectProportion.effectProportion { get => percentToKillInsidePoint; set => percentToKillInsidePoint = value; }
    float IModifiableEffectRange.effectRange { get => unitsFilter.inRange; set => unitsFilter.inRange = value; }

    public override float reach => unitsFilter.inRange;

    public override ModificatorBase Create() => new Modificator(this);
}
