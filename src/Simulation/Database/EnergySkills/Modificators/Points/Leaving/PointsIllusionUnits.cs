using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// The next group that leaves the building is an illusion, as large as the whole garrison or larger. It looks translucent to allies, and to enemies
/// where one of their towers watches it.
/// </summary>
public sealed class PointsIllusionUnits : SkillPointModificatorInfoBase, IModifiableItemsCount
{
    /// <summary>How many units the illusion has for each unit in the garrison.</summary>
    public float unitsPerSoldier = 1;

    // The opacity of the illusion for allies, which varies between these values.
    public float minAlpha = 0.3f;
    public float maxAlpha = 0.6f;

    // The opacity of the illusion for enemies where their towers watch it.
    public float minWatchedAlpha = 0.3f;
    public float maxWatchedAlpha = 0.6f;

    /// <summary>In seconds.</summary>
    public float blinkPeriod = 0.5f;

    float IModifiableItemsCount.itemsCount { get => unitsPerSoldier; set => unitsPerSoldier = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsIllusionUnits info) : PointsModificatorBase(info)
    {
        public override bool isWaitingForOrder => true;

        public override int CountLeaving(PointInfo from, PointInfo to, int ordered) => values.isUsed ? 0 : ordered;

        public override void OnUnitsMoved(UnitGroup group)
        {
            if (!values.isUsed || group.isFake) return;
            // A counted illusion would slow down the production of real units. The army would also grow suddenly, which would give the illusion away.
            group.SetFlag(UnitGroup.GroupFlags.IsFake | UnitGroup.GroupFlags.ExcludeFromTotalCount, true);
            group.values.needCount = (int)(group.fromPoint.garrison.value * info.unitsPerSoldier);
            group.SetShape(info);
            skillElement.Deactivate(this);
        }
    }
}
