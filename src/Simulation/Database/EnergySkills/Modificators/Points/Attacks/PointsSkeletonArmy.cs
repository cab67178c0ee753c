using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An army rises from the ground in front of a building and marches towards it.</summary>
public sealed class PointsSkeletonArmy : RisingArmyInfo, IModifiableUnitsCount
{
    /// <summary>The distance from the building to the first row.</summary>
    public float distanceToPoint = 120;
    public int armyCount = 80;

    /// <summary>Whether the army is neutral or belongs to the caster.</summary>
    public OwnerFilter ownerFilter;

    /// <summary>The look of the army; null for the usual skeletons.</summary>
    public UnitInfo? skin;

    float IModifiableUnitsCount.effectUnitsCount { get => armyCount; set => armyCount = (int)value; }

    public override ModificatorBase Create() => new Modificator(this);

    public enum OwnerFilter
    {
        Neutral,
        Player,
    }

    public sealed class Modificator(PointsSkeletonArmy info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
            => info.Raise(point, info.armyCount, info.distanceToPoint, info.ownerFilter == OwnerFilter.Player ? owner : battle.players.neutral)
                ?.SetFlag(UnitGroup.GroupFlags.IsSkeleton, true);
    }
}
