using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// The next upgrade or conversion of the building is cheap and fast. With some luck, the nearest other building of its owner gains a level, too.
/// </summary>
public sealed class PointsFastConvert : SkillPointModificatorInfoBase, IModifiableEffectChance
{
    // The cost in whole units: for the owner's own building, and as a gift to an ally.
    public float modifyBuildingCost;
    public float giftCost;

    /// <summary>The duration in whole seconds. Below 1 the work is done at once.</summary>
    public float modifyBuildingDuration = 1;

    /// <summary>From 0 to 1.</summary>
    public float chanceToUpgrade;

    float IModifiableEffectChance.effectChance { get => chanceToUpgrade; set => chanceToUpgrade = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The effect that sets the cost of construction at a building; null if the usual cost applies.</summary>
    public static PointsFastConvert? FindAt(PointInfo point) => point.GetFirstOrDefaultModificator<Modificator>()?.info;

    /// <summary>
    /// The value stored for each building tells whether construction has begun under this effect, since other work may already be in progress there.
    /// </summary>
    public sealed class Modificator(PointsFastConvert info) : PointsModificatorBase(info)
    {
        internal readonly PointsFastConvert info = info;

        /// <summary>The effect has to stay until the building has changed, to finish its work.</summary>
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
