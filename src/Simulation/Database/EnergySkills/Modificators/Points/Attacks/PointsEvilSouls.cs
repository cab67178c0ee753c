using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// For some seconds, collects the souls of units that die while attacking a building. Then the souls fly to the nearest other buildings, and each
/// kills one unit there.
/// </summary>
public sealed class PointsEvilSouls : SkillPointModificatorInfoBase, ILineWalkerHandler, IModifiableItemsCount, IModifiableEffectForce
{
    /// <summary>The number of buildings among which the souls are divided. If fewer buildings are found, the remaining souls are lost.</summary>
    public int count = 3;

    /// <summary>In seconds.</summary>
    public float collectUnitsDuration = 5;

    /// <summary>The percentage of the collected souls that fly to other buildings.</summary>
    public float damagePercent = 100;

    /// <summary>The buildings to which souls can fly.</summary>
    public SkillPointsFilter? damageFilter;

    /// <summary>The speed of the souls, in map units per second.</summary>
    public float velocity = 260;

    /// <summary>Seconds from one soul to the next.</summary>
    public float pause = 0.15f;

    float ILineWalkerHandler.velocity => velocity;
    float IModifiableItemsCount.itemsCount { get => count; set => count = (int)value; }
    float IModifiableEffectForce.effectForce { get => damagePercent; set => damagePercent = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Kills one unit in the building, unless the caster's side owns it by then.</summary>
    void ILineWalkerHandler.OnWalkerFinished(Battle battle, in LineWalker soul)
    {
        var (caster, point) = (battle.players.GetByIndex(soul.common.owner)!, battle.gameplay.points[soul.targetPointIndex]);
        if (!battle.players.InAlliance(caster, point.owner)) point.garrison.KillBySkill(caster, this, 1);
    }

    public sealed class Modificator(PointsEvilSouls info) : PointsModificatorBase(info)
    {
        public override void OnUnitsLost(float count, PlayerStatistic.Key reason)
        {
            ref var state = ref Memory<State>();
            if (values.isUsed && reason == PlayerStatistic.Key.UnitsDeadByAttack && state.time < info.collectUnitsDuration) state.collected += count;
        }

        protected override void OnTick(float deltaTime)
        {
            ref var state = ref Memory<State>();
            if (state.time >= info.collectUnitsDuration) return;
            state.time += deltaTime;
            if (state.time >= info.collectUnitsDuration && state.collected > 0) Strike(state.collected / info.count * info.damagePercent / 100);
        }

        /// <param name="share">The number of souls that fly to each building, limited by the units inside.</param>
        private void Strike(float share)
        {
            var haunted = points;
            var nearest = battle.gameplay.points.Where(point => !haunted.Contains(point)
                && info.damageFilter?.TestPoint(point, skillElement.cast) == true)
                .OrderBy(point => haunted.Min(own => (point.position - own.position).sqrMagnitude));
            foreach (var point in nearest.Take(info.count))
            {
                var from = haunted.MinBy(own => (point.position - own.position).sqrMagnitude)!;
                var souls = MathF.Round(float.Min(point.garrison.value, share));
                for (var i = 0; i < souls; i++) battle.environment.skillObjects.AddLineWalker(info, owner, from.position, point, i * info.pause);
            }
        }

        private struct State
        {
            /// <summary>Seconds for which the effect has collected souls.</summary>
            public float time;

            /// <summary>How many souls the effect has collected.</summary>
            public float collected;
        }
    }
}
