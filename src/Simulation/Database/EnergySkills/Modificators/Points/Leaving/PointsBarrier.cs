using KX;
using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The next order to send units raises a wall instead, between the building and the target. The wall kills units that touch it.</summary>
public sealed class PointsBarrier : SkillPointModificatorInfoBase, IModifiableUnitsCount
{
    /// <summary>The distance from the wall at which units die.</summary>
    public float destroyDistance = 10;

    /// <summary>The owners of the units that die, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter destroyUnitsOwner = PlayersModule.PlayersFilter.Enemies;

    /// <summary>The number of kills after which the wall falls.</summary>
    public int unitsCount = 20;

    /// <summary>The distance from either building to the wall.</summary>
    public float wallBuildingPadding = 100;

    /// <summary>The sound of the rising wall.</summary>
    public SoundId audioWall;

    float IModifiableUnitsCount.effectUnitsCount { get => unitsCount; set => unitsCount = (int)value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsBarrier info) : PointsModificatorBase(info)
    {
        private bool isRaised => Memory<State>().isRaised != 0;

        public override bool IsReplacingUnitsMoveWithSomethingElse() => !isRaised;

        public override bool CanReplaceSend(PointInfo from, PointInfo to)
            => values.isUsed && !isRaised && (to.position - from.position).magnitude > 2 * info.wallBuildingPadding;

        public override void ReplaceSend(PointInfo from, PointInfo to)
        {
            var padding = (to.position - from.position).normalized * info.wallBuildingPadding;
            Memory<State>() = new() { isRaised = 1, start = from.position + padding, end = to.position - padding };
            skillElement.EnableSecondStage();
            battle.view.PlaySound(info.audioWall, owner, from.position);
        }

        public override (Vector2 from, Vector2 to)? FindSpan() => isRaised ? (Memory<State>().start, Memory<State>().end) : null;

        protected override void OnTick(float deltaTime)
        {
            if (!isRaised) return;
            foreach (var unit in new ReachableUnits(skillElement.cast, info.destroyUnitsOwner))
            {
                if (!Touches(unit.position) || !unit.KillBySkill(owner, info) || ++Memory<State>().killed < info.unitsCount) continue;
                skillElement.Deactivate();
                return;
            }
        }

        private bool Touches(Vector2 place)
        {
            ref var wall = ref Memory<State>();
            var (along, toPlace) = (wall.end - wall.start, place - wall.start);
            var nearest = along * Arithmetic.Clamp01(Vector2.Dot(toPlace, along) / along.sqrMagnitude);
            return (toPlace - nearest).sqrMagnitude <= info.destroyDistance * info.destroyDistance;
        }

        private struct State
        {
            public int isRaised;
            public int killed;
            public Vector2 start;
            public Vector2 end;
        }
    }
}
