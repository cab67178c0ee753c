using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

public sealed partial class PointsWorm
{
    /// <summary>It lies on the buildings as long as the worm is there, and remembers how much it eats of each in a second.</summary>
    public sealed class Modificator(PointsWorm info) : PointsModificatorBase(info)
    {
        private bool isEating => Memory<State>().phase == Phase.Eating;

        public override Vector2? FindMovingPlace(float tickProgress)
        {
            ref var state = ref Memory<State>();
            if (state.phase < Phase.Digging) return null;
            var time = state.timer + battle.time.GetTickTime(1) * tickProgress;
            return Vector2.Lerp(skillElement.position, state.exit,
                state.phase == Phase.Digging ? Arithmetic.Clamp01(time / info.unitAppearDelay) : 1);
        }

        /// <summary>Whoever comes meanwhile, friend or foe, runs into its mouth.</summary>
        public override bool OnBeforeInside(PointInfo point, float count, Player attacker)
        {
            if (isEating) Memory<State>().eaten += count;
            return !isEating;
        }

        /// <summary>Whoever is in its belly comes out again, whoever has the building by then.</summary>
        public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner)
        {
            if (Memory<State>().eaten <= 0) base.OnOwnerChanged(point, oldOwner, newOwner);
        }

        protected override void Apply(PointInfo point) => ValueOf(point) = point.garrison.value * info.percentToKillInsidePoint / info.eatTime;

        /// <summary>What it eats at makes nothing.</summary>
        protected override void Undo(PointInfo point)
        {
            if (isEating) point.standstill.EnableByModificator();
        }

        protected override void OnTick(float deltaTime)
        {
            ref var state = ref Memory<State>();
            if (isEating) Eat(ref state, deltaTime);
            state.timer += deltaTime;
            if (state.timer < GetDuration(state)) return;
            state.timer = 0;
            Begin(state.phase + 1, ref state);
        }

        private float GetDuration(in State state) => state.phase switch
        {
            Phase.Rising => info.beforeDownsizeDelay,
            Phase.Eating => state.eaten < info.maxEatUnitsCount ? info.eatTime : 0,
            Phase.Swallowing => info.beforeUpsizeDelay,
            Phase.Digging => info.unitAppearDelay,
            _ => info.appearDuration,
        };

        private void Begin(Phase phase, ref State state)
        {
            state.phase = phase;
            if (phase == Phase.Eating)
                foreach (var point in points) point.standstill.DisableByModificator();
            else if (phase == Phase.Swallowing)
            {
                foreach (var point in points) point.standstill.EnableByModificator();
                battle.view.PlaySound(info.audioWormEnd, owner, skillElement.position);
            }
            else if (phase == Phase.Digging) Leave(ref state);
            else if (phase == Phase.Spitting) Spit(state);
            else skillElement.Deactivate();
        }

        private void Eat(ref State state, float deltaTime)
        {
            foreach (var point in points)
            {
                var bite = float.Min(ValueOf(point) * deltaTime, point.garrison.value);
                point.garrison.value -= bite;
                state.eaten += bite;
                Magnet.PullAll(info, info.unitsFilter, skillElement.cast, point);
            }
        }

        /// <summary>Without anybody in its belly, or any way to another building, it stays below.</summary>
        private void Leave(ref State state)
        {
            foreach (var point in points) RemoveFromPoint(point);
            PointInfo[] targets = [.. battle.gameplay.points.Where(CanAttack)];
            if (state.eaten <= 0 || targets.Length == 0)
            {
                skillElement.Deactivate();
                return;
            }
            state.target = targets[battle.random.GetInt(0, targets.Length)].index;
            var route = battle.routes.FindLongest(battle.gameplay.points[state.target], out var direction)!;
            state.exit = route.spline.GetPosition(0, route.spline.length - info.spawnDistanceToPoint, direction);
        }

        private bool CanAttack(PointInfo point)
            => battle.players.CompareMyRelations(point.owner, owner, info.targetPointsOwnerFilter) && battle.routes.FindLongest(point, out _) != null;

        private void Spit(in State state)
        {
            var army = info.Raise(battle.gameplay.points[state.target], (int)MathF.Ceiling(state.eaten), info.spawnDistanceToPoint,
                battle.players.neutral);
            army?.SetFlag(UnitGroup.GroupFlags.GiveMorale, false);
            battle.view.PlaySound(info.audioArmyRise, owner, state.exit);
        }
    }

    private enum Phase
    {
        /// <summary>It comes up below the building.</summary>
        Rising,
        Eating,
        Swallowing,

        /// <summary>On its way to the place where it comes up again.</summary>
        Digging,
        Spitting,
    }

    private struct State
    {
        public Phase phase;

        /// <summary>Seconds since the phase has begun.</summary>
        public float timer;
        public float eaten;

        /// <summary>The index of the building that those attack whom it has eaten.</summary>
        public int target;

        /// <summary>Where they come to light.</summary>
        public Vector2 exit;
    }
}
