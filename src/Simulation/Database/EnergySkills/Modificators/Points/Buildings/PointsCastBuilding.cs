using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Changes the type or the level of a building for a while. Afterwards the building becomes what it was before. Changes of its level that had other
/// causes are kept.
/// </summary>
public sealed class PointsCastBuilding
    : SkillPointModificatorInfoBase, IModifiableItemLevel, IModifiableValue<SkillItemTargetLevel>, IModifiableEffectProportion, IModifiableCustomFlag
{
    /// <summary>Whether the building becomes <see cref="castType"/>. Otherwise only its level changes.</summary>
    public bool castToType = true;

    /// <summary>Whether the level changes even if the building already has the type <see cref="castType"/>.</summary>
    public bool forceCastLevel;
    public PointInfo.Type castType;

    /// <summary>The level of the new building. Below 1 the building keeps its level, which <see cref="maxCastLevel"/> can limit.</summary>
    public int targetCastLevel = -1;
    public int maxCastLevel = -1;

    /// <summary>Whether a building above <see cref="targetCastLevel"/> keeps its level.</summary>
    public bool castToMaxInsteadMin;

    /// <summary>
    /// The chance that the building keeps <see cref="targetCastLevel"/> for good, from 0 to 1. It counts only if the building isn't captured before
    /// the effect ends.
    /// </summary>
    public float chanceToSaveLevelAfterDecast;

    int IModifiableItemLevel.itemLevel { get => maxCastLevel; set => maxCastLevel = value; }
    float IModifiableValue<SkillItemTargetLevel>.value { get => targetCastLevel; set => targetCastLevel = (int)value; }
    float IModifiableEffectProportion.effectProportion { get => chanceToSaveLevelAfterDecast; set => chanceToSaveLevelAfterDecast = value; }
    bool IModifiableCustomFlag.useCustom { set => castToMaxInsteadMin = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The value stored for each building is the id of the former building; 0 if the effect hasn't changed it.</summary>
    public sealed class Modificator(PointsCastBuilding info) : PointsModificatorBase(info)
    {
        /// <summary>Pauses construction while the building is in its temporary form.</summary>
        public override bool IsHoldingBuilders(PointInfo point) => ValueOf(point) > 0;

        /// <summary>Whether the building was a village before the effect changed it.</summary>
        public bool IsSourceVillage(PointInfo point) => FindFormer(point) is { type: PointInfo.Type.House };

        public override bool Use() => !(info.castToType && info.castType == PointInfo.Type.None) && base.Use();

        public override void OnBeforeCaught(PointInfo point) => DeactivateForPoint(point);

        public override void OnBuildingInfoChanged(PointInfo point, BuildingInfo? oldInfo, BuildingInfo newInfo)
        {
            // Changes by other effects of this kind are temporary, too, and don't count.
            if (point.values.ignoreSkillDeactivation || FindFormer(point) is not { } former || oldInfo == null) return;
            var change = newInfo.parameters!.level - oldInfo.parameters!.level;
            if (change != 0) ValueOf(point) = point.owner.buildings.Find(former.type, int.Max(former.level + change, 1));
        }

        protected override void Apply(PointInfo point)
        {
            if (info.castToType && point.type == info.castType && !info.forceCastLevel) return;
            var before = point.baseModule.values.building;
            if (Rebuild(point, info.castToType ? info.castType : point.type, FindLevel(point))) ValueOf(point) = before;
        }

        protected override void Undo(PointInfo point)
        {
            if (FindFormer(point) is not { } former) return;
            // If a later effect of this kind is still active, that effect restores the building at its own end.
            if (point.GetFirstOrDefaultModificator<Modificator>(other => other.values.uniqueId > values.uniqueId) is { } later)
            {
                later.ValueOf(point) = ValueOf(point);
                return;
            }
            ValueOf(point) = 0;
            // When a capture removes the effect, it isn't deactivated yet, and the new level is lost.
            var isKept = values.isDeactivated && info.targetCastLevel >= 1 && battle.random.GetBool(info.chanceToSaveLevelAfterDecast);
            Rebuild(point, former.type, isKept ? info.targetCastLevel : former.level);
        }

        private int FindLevel(PointInfo point)
        {
            if (info.targetCastLevel >= 1) return info.castToMaxInsteadMin ? int.Max(info.targetCastLevel, point.level) : info.targetCastLevel;
            return info.maxCastLevel >= 1 ? int.Min(point.level, info.maxCastLevel) : point.level;
        }

        private BuildingParametersInfo? FindFormer(PointInfo point) => battle.buildings[(int)ValueOf(point)]?.parameters;

        /// <summary>Changes the building, usually without ending the other effects on it.</summary>
        /// <returns>False if the owner's race has no building of that type.</returns>
        private static bool Rebuild(PointInfo point, PointInfo.Type type, int level)
        {
            var building = point.owner.buildings.Find(type, level);
            point.values.ignoreSkillDeactivation = true;
            point.upgrade.Force(building, point.owner);
            point.values.ignoreSkillDeactivation = false;
            return building != 0;
        }
    }
}
