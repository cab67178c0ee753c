using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// The next time that builders come to a building they are cheap and quick. With some luck they have enough left for a level of the nearest
/// other building of its owner.
/// </summary>
public sealed class PointsFastConvert : SkillPointModificatorInfoBase, IModifiableEffectChance
{
    // What builders cost, in whole units: for the owner's own building, and as a gift to an ally.
    public float modifyBuildingCost;
    public float giftCost;

    /// <summary>The whole seconds that builders need. Below 1 they are done at once.</summary>
    public float modifyBuildingDuration = 1;

    /// <summary>From 0 to 1.</summary>
    public float chanceToUpgrade;

    float IModifiableEffectChance.effectChance { get => chanceToUpgrade; set => chanceToUpgrade = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The prices of the builders at a building; none when they ask as much as usual.</summary>
    public static PointsFastConvert? FindAt(PointInfo point) => point.GetFirstOrDefaultModificator<Modificator>()?.info;

    /// <summary>Remembers of each building whether its builders have begun: others may be at work there already.</summary>
    public sealed class Modificator(PointsFastConvert info) : PointsModificatorBase(info)
    {
        internal readonly PointsFastConvert info = info;

        /// <summary>The builders are still there when the building has become another.</summary>
        public override bool canBeDestroyedByModification => false;

        public override void OnUpgradeStarted(PointInfo point) => ValueOf(point) = 1;

        public override void OnUpgradeFinished(PointInfo point, bool interrupted)
        {
            if (ValueOf(point) == 0) return;
            if (!interrupted && Memory<int>() == 1) RaiseNearest(point);
            skillElement.Deactivate(this);
        }

        protected override void OnUsed() => Memory<int>() = battle.random.GetBool(info.chanceToUpgrade) ? 1 : 0;

        private void RaiseNearest(PointInfo point)
            => battle.gameplay.GetNearestPoint(point.position, maxRadius: -1,
                other => other != point && other.owner == point.owner && other.upgradeRules.CanUpgradeToNextLevelFree())?.upgrade.ChangeLevel(1);
    }
}
