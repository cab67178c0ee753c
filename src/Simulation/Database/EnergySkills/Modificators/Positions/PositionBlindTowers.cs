using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Hides units near the place of the cast from all towers. Some towers there can't shoot, and some of the units are slowed down.</summary>
public sealed class PositionBlindTowers : SkillPlaceHolderModificatorInfoBase, IModifiableUnitsSpeed, IModifiableEffectRange
{
    public SkillPointsFilter? blindBuildingFilter;

    /// <summary>The owners of the units that are slowed down, relative to the player who casts the skill.</summary>
    public PlayersModule.PlayersFilter applySpeedTo = PlayersModule.PlayersFilter.EnemiesAndNeutral;
    public float unitsSpeedCoefficient = 0.7f;

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => unitsSpeedCoefficient; set => unitsSpeedCoefficient = value; }

    float IModifiableEffectRange.effectRange
    {
        get => blindBuildingFilter?.inRange ?? 0;
        set => blindBuildingFilter?.inRange = value;
    }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PositionBlindTowers info) : PointsModificatorBase(info)
    {
        public override bool isSilencingTower => true;

        public override bool isHidingCount => true;

        /// <summary>The effect continues, whatever happens to the buildings near it.</summary>
        public override bool canBeDestroyedByPoint => false;

        public override bool OnActivate(List<IModifiable>? targets) => base.OnActivate(info.blindBuildingFilter?.GetObjects(skillElement.cast) ?? []);

        protected override void OnTick(float deltaTime)
        {
            if (skillElement.element.filter is not SkillUnitsFilter filter) return;
            var cast = skillElement.cast;
            foreach (var unit in new ReachableUnits(owner, PlayersModule.PlayersFilter.All, cast.position, filter.GetReach(cast), withPaper: true))
            {
                if (!filter.IsInRange(cast, unit)) continue; // only the range counts, since the units of all players are hidden
                unit.visibility.HideFromTowers();
                if (battle.players.CompareMyRelations(unit.owner, owner, info.applySpeedTo))
                    unit.values.blindSpotSpeedCoefficient = info.unitsSpeedCoefficient;
            }
        }
    }
}
