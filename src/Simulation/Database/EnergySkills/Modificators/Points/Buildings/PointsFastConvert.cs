using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Makes the next upgrade or conversion of the building cheap and fast. With some luck, another building of the same owner gains a level, too.
/// </summary>
public sealed class PointsFastConvert : SkillPointModificatorInfoBase, IModifiableEffectChance
{
    // How many units construction costs if the owner keeps the building, and if an ally gets it as a gift.
    public float modifyBuildingCost;
    public float giftCost;

    /// <summary>The duration in whole seconds. Below 1 the work is done at once.</summary>
    public float modifyBuildingDuration = 1;

    /// <summary>From 0 to 1.</summary>
    public float chanceToUpgrade;

    float IModifiableEffectChance.effectChance { get => chanceToUpgrade; set => chanceToUpgrade = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The effect that sets the cost and the duration of construction at a building; null if the usual values apply.</summary>
    public static PointsFastConvert? FindAt(PointInfo point) => point.GetFirstOrDefaultModificator<Modificator>()?.info;

    /// <summary>
    /// The value stored for each building is 1 once construction has begun under the effect. Work that was already in progress doesn't count.
    /// </summary>
    public sealed class Modificator(PointsFastConvert info) : PointsModificatorBase(info)
    {
        internal readonly PointsFastConvert info = info;

        /// <summary>The effect stays when the building changes its type, since <see cref="OnUpgradeFinished"/> is only called afterwards.</summary>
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
