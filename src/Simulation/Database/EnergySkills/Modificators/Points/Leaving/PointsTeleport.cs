using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>With the next order of the owner, a share of the garrison goes underground and comes up at the target.</summary>
public sealed class PointsTeleport : SkillPointModificatorInfoBase, ISplineWalkerHandler, IModifiableUnitsCount
{
    /// <summary>The share of the garrison that goes, in percent.</summary>
    public float unitsTeleportPercent = 50;

    // Seconds in which the units leave the building, and in which they come up at the target.
    public float grabUnitsDuration;
    public float fillUnitsDuration;

    /// <summary>The speed of the units underground, in map units per second; 0 if they need no time.</summary>
    public float waveVelocity;

    /// <summary>The largest number of trails that are shown side by side on the way.</summary>
    public int splinesCount;
    public SoundId digWaveSound;

    /// <summary>The buildings to which the units can go; null for none.</summary>
    public SkillPointsFilter? targetFilter;

    float ISplineWalkerHandler.velocity => waveVelocity;
    float IModifiableUnitsCount.effectUnitsCount { get => unitsTeleportPercent; set => unitsTeleportPercent = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Seconds that the way underground takes.</summary>
    public float GetTravelTime(Route route) => waveVelocity > 0 ? route.spline.length / waveVelocity : 0;

    /// <summary>The effect is on the building that the units leave. While they come up at the target, it is on the target instead.</summary>
    public sealed class Modificator(PointsTeleport info) : PointsModificatorBase(info)
    {
        private const int MaxTrails = 8;

        /// <summary>Seconds added to the time limit of the skill, so that it doesn't end before all units have arrived.</summary>
        private const float Reserve = 1;

        public override bool isWaitingForOrder => Memory<State>().phase == TeleportPhase.Waiting;

        public override bool needsFriendlyTarget
            => info.targetFilter?.ownerFilter is PlayersModule.PlayersFilter.Me or PlayersModule.PlayersFilter.AlliesAndMe;

        /// <summary>The index of the player who has sent the units.</summary>
        public int sender => Memory<State>().owner;

        /// <summary>How many units are on their way.</summary>
        public int underground => Memory<State>() is { phase: TeleportPhase.Filling } state ? state.left : Memory<State>().underground;

        /// <summary>Losing or converting the building can end the effect only while it still waits for the order.</summary>
        public override bool canBeDestroyedByPoint => base.canBeDestroyedByPoint && isWaitingForOrder;

        public override bool CanReplaceSend(PointInfo from, PointInfo to)
            => isWaitingForOrder && from.garrison.value >= 1 && IsOpen(to) && battle.routes.FindUnlocked(from, to, out _) != null
                && battle.units.TestGoInternal(from, to, count: 0, isSentByEnemySkill: false, from.owner);

        public override void ReplaceSend(PointInfo from, PointInfo to)
        {
            var route = battle.routes.FindUnlocked(from, to, out _)!;
            Memory<State>() = new()
            {
                phase = TeleportPhase.Grabbing,
                from = from.index,
                to = to.index,
                owner = from.owner.index,
                left = CountShare(from),
                timer = info.grabUnitsDuration,
                travelTime = info.GetTravelTime(route),
            };
            KeepUntil(info.grabUnitsDuration + Memory<State>().travelTime + info.fillUnitsDuration);
        }

        /// <summary>How many units leave: the same share of the garrison, however many the player sends.</summary>
        public override int CountLeaving(PointInfo from, PointInfo to, int ordered)
            => CanReplaceSend(from, to) ? CountShare(from) : ordered;

        private int CountShare(PointInfo from) => int.Max((int)(from.garrison.value * info.unitsTeleportPercent / 100), 1);

        /// <summary>Phases that take no time are completed within the same tick.</summary>
        protected override void OnTick(float deltaTime)
        {
            ref var state = ref Memory<State>();
            if (state.phase == TeleportPhase.Grabbing) Grab(ref state, deltaTime);
            if (state.phase == TeleportPhase.Travelling) Travel(ref state, deltaTime);
            if (state.phase == TeleportPhase.Filling) Fill(ref state, deltaTime);
        }

        /// <summary>Takes the units out of the building, as long as it keeps its owner.</summary>
        private void Grab(ref State state, float deltaTime)
        {
            var (from, to) = (battle.gameplay.points[state.from], battle.gameplay.points[state.to]);
            if (!IsOpen(to))
            {
                skillElement.Deactivate(this);
                return;
            }
            if (from.owner.index == state.owner)
                state.underground += from.garrison.Allocate(Pass(ref state, deltaTime), decreaseUnits: true);
            else state.left = 0;
            if (state.left > 0) return;
            (state.phase, state.timer) = (TeleportPhase.Travelling, state.travelTime);
            if (state.travelTime > 0) Dig(from, to);
        }

        /// <summary>Adds the trails, which are only for display.</summary>
        private void Dig(PointInfo from, PointInfo to)
        {
            if (battle.routes.FindUnlocked(from, to, out var direction) is not { } route) return;
            var lanes = int.Min(int.Min(info.splinesCount, MaxTrails), route.spline.subSplines.Length);
            for (var lane = 0; lane < lanes; lane++) battle.environment.skillObjects.AddSplineWalker(info, owner, route, direction, lane);
            battle.view.PlaySound(info.digWaveSound, owner, from.position);
        }

        private void Travel(ref State state, float deltaTime)
        {
            state.timer -= deltaTime;
            if (state.timer > 0) return;
            var to = battle.gameplay.points[state.to];
            var before = to.GetFirstOrDefaultModificator<Modificator>(other => other != this && other.Memory<State>().phase == TeleportPhase.Filling);
            (state.phase, state.left, state.timer) = (TeleportPhase.Filling, state.underground, info.fillUnitsDuration);
            if (before != null)
            {
                before.Join(state);
                state.left = 0;
                return;
            }
            AddToPoint(to);
            DeactivateForPoint(battle.gameplay.points[state.from]);
        }

        /// <summary>Takes over the units that another teleport brings to the same building.</summary>
        private void Join(in State others)
        {
            ref var state = ref Memory<State>();
            state.left += others.left;
            state.timer += others.timer;
            KeepUntil(state.timer);
        }

        private void Fill(ref State state, float deltaTime)
        {
            var to = battle.gameplay.points[state.to];
            if (IsOpen(to)) to.garrison.Add(Pass(ref state, deltaTime));
            else state.left = 0;
            if (state.left <= 0) skillElement.Deactivate(this);
        }

        /// <summary>Lets units through the hole in the ground at an even rate, until the phase is over.</summary>
        /// <returns>How many units have passed in this tick.</returns>
        private static int Pass(ref State state, float deltaTime)
        {
            state.begun += deltaTime < state.timer ? (state.left - state.begun) * deltaTime / state.timer : state.left;
            state.timer -= deltaTime;
            var count = int.Min((int)state.begun, state.left);
            state.left -= count;
            state.begun = state.left > 0 ? state.begun - count : 0;
            return count;
        }

        private bool IsOpen(PointInfo to) => info.targetFilter?.TestPoint(to, skillElement.cast, checkExclude: false) == true;

        private void KeepUntil(float seconds) => skillElement.UpdateTimer(seconds + Reserve);
    }

    private enum TeleportPhase
    {
        /// <summary>Waits for the order to send units.</summary>
        Waiting,
        Grabbing,
        Travelling,
        Filling,
    }

    private struct State
    {
        public TeleportPhase phase;

        // The indexes of the buildings, and of the player who has sent the units.
        public int from;
        public int to;
        public int owner;

        /// <summary>How many units still have to go down or come up in this phase.</summary>
        public int left;

        /// <summary>How far the next unit has got on its way down or up, from 0 to 1.</summary>
        public float begun;
        public int underground;

        /// <summary>Seconds until the phase is over.</summary>
        public float timer;
        public float travelTime;
    }
}
