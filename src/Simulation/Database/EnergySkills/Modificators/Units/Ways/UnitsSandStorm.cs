using KX;
using KX.Content;
using VL2.Database.Values;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// A storm swallows units. Shortly before it ends, the units reappear somewhere on the routes that lead through it, and go on from there. Some
/// enemies become neutral.
/// </summary>
public sealed class UnitsSandStorm : SkillUnitsModificatorInfoBase, IUnitController, IModifiableEffectChance
{
    // Units reappear at a random place between these limits, on the part of a route that is within the storm. 0 and 1 are the two ends of this part.
    public float minFromDistance = 0.1f;
    public float maxFromDistance = 0.9f;

    /// <summary>Played when the storm releases many units.</summary>
    public SoundId runninUnitsSFX;

    /// <summary>The chance that an enemy's unit becomes neutral, from 0 to 1.</summary>
    public float effectChance;

    /// <summary>Seconds in which a unit fades out, and later fades in again.</summary>
    [Positive] public float fadeDuration = 0.3f;

    float IModifiableEffectChance.effectChance { get => effectChance; set => effectChance = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public float HandleUnit(Unit unit, float speed, float deltaTime)
    {
        ref var hold = ref unit.values.hold;
        if (hold.timer > 0) hold.timer -= deltaTime;
        else if (hold.stage == (byte)SandStormStage.Released) hold = default;
        return 0;
    }

    public float CalculateAlpha(in Unit.Values unit)
    {
        var hidden = 1 - Arithmetic.Clamp01(unit.hold.timer / fadeDuration);
        return unit.hold.stage == (byte)SandStormStage.Released ? hidden : 1 - hidden;
    }

    private enum SandStormStage : byte
    {
        Swallowed,
        Released,
    }

    public sealed class Modificator(UnitsSandStorm info) : UnitsModificatorBase(info)
    {
        /// <summary>Fewer released units than this make no sound.</summary>
        private const int MinUnitsForSound = 11;

        protected override bool actsOnArea => Memory<State>().isOver == 0;

        protected override void Apply(Unit unit, float deltaTime)
        {
            unit.hold.Seize(info, info.fadeDuration);
            battle.skills.units.Remember(this, unit.id);
        }

        protected override void OnTick(float deltaTime)
        {
            base.OnTick(deltaTime);
            if (!actsOnArea || skillElement.maxDuration - skillElement.values.time >= info.fadeDuration) return;
            Memory<State>().isOver = 1;
            Release();
        }

        /// <summary>Releases the units that the storm still controls, wherever they are.</summary>
        protected override void OnDeactivate()
        {
            foreach (var unit in FindSwallowed()) unit.values.hold = default;
        }

        private List<Unit> FindSwallowed()
        {
            var units = battle.skills.units.GetUnitsOf(this);
            units.RemoveAll(unit => unit.hold.controller != info);
            return units;
        }

        private void Release()
        {
            var (ways, units) = (FindWays(), FindSwallowed());
            foreach (var unit in units)
            {
                if (ways.Count > 0) PutDown(unit, ways[battle.random.GetInt(0, ways.Count)]);
                unit.values.hold.stage = (byte)SandStormStage.Released;
                unit.values.hold.timer = info.fadeDuration;
            }
            if (units.Count >= MinUnitsForSound) battle.view.PlaySound(info.runninUnitsSFX, owner, skillElement.position);
        }

        /// <summary>
        /// Finds the open routes that lead through the storm, in each direction, with the parts of their lanes that are within the storm.
        /// </summary>
        private List<StormRoute> FindWays()
        {
            List<StormRoute> ways = [];
            var range = skillElement.element.filter?.startRange ?? 0;
            foreach (var route in battle.routes.routes)
                for (var i = 0; i < 2; i++)
                {
                    var direction = i == 0;
                    if (!IsOpen(route, route.GetTo(direction))) continue;
                    List<Spline.LaneSection> lanes = [];
                    route.spline.IntersectWithEllipse(skillElement.position, range, range * battle.parameters.world.aspectRatio, direction, lanes);
                    if (lanes.Count > 0) ways.Add(new(route, direction, lanes));
                }
            return ways;
        }

        private bool IsOpen(Route route, PointInfo target) => !target.isOutmap && !route.isLocked && target.type != PointInfo.Type.Graveyard
            && battle.multiscreen.IsPointInsideScreen(target.owner, target);

        private void PutDown(Unit unit, StormRoute stormRoute)
        {
            var random = battle.random;
            var (lane, from, to) = stormRoute.lanes[random.GetInt(0, stormRoute.lanes.Count)];
            var part = random.GetFloat(info.minFromDistance, info.maxFromDistance);
            var isLost = battle.players.CompareMyRelations(unit.owner, owner, PlayersModule.PlayersFilter.Enemies)
                && random.GetBool(info.effectChance);
            battle.units.FindGroupWithSameRoute(unit.group, stormRoute.route, stormRoute.direction, isLost ? battle.players.neutral : unit.owner)
                .InsertUnit(unit);
            unit.values.splineIndex = (byte)lane;
            var spline = stormRoute.route.spline;
            unit.values.currentDistance = Arithmetic.Lerp(from, to, part) / spline.subSplines[lane].length * spline.length;
        }

        private readonly record struct StormRoute(Route route, bool direction, List<Spline.LaneSection> lanes);

        private struct State
        {
            /// <summary>1 when the storm has released its units, and takes no more.</summary>
            public int isOver;
        }
    }
}
