using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The next group that leaves the building is an illusion. It takes no units from the garrison, and does nothing on arrival.</summary>
public sealed class PointsIllusionUnits : SkillPointModificatorInfoBase, IModifiableItemsCount
{
    /// <summary>How many units the illusion has for each unit in the garrison.</summary>
    public float unitsPerSoldier = 1;

    // The opacity of the illusion for its owner and allies, which varies between these values.
    public float minAlpha = 0.3f;
    public float maxAlpha = 0.6f;

    // The opacity of the illusion for other players, while it is in the range of a hostile tower.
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
            // If the illusion counted towards the size of the army, it would slow down the production of real units.
            group.SetFlag(UnitGroup.GroupFlags.IsFake | UnitGroup.GroupFlags.ExcludeFromTotalCount, true);
            group.values.needCount = (int)(group.fromPoint.garrison.value * info.unitsPerSoldier);
            group.SetShape(info);
            skillElement.Deactivate(this);
        }
    }
}
