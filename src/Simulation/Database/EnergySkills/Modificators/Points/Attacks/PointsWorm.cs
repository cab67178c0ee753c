using KX;
using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// A worm eats part of a garrison and the units nearby. Then it digs to another place, and spits the eaten units out as a neutral army, which attacks
/// a random building.
/// </summary>
public sealed class PointsWorm : RisingArmyInfo, IMagnetHolder,
    IModifiableEffectRange, IModifiableUnitsCount, IModifiableEffectDurationSingle, IModifiableEffectProportion
{
    /// <summary>The largest share of the garrison that the worm eats, from 0 to 1.</summary>
    public float percentToKillInsidePoint = 0.5f;

    // The length of each phase in seconds: before the worm eats, while it eats (at most), before it leaves the building, and while it digs.
    public float beforeDownsizeDelay = 1;
    [Positive] public float eatTime = 3;
    public float beforeUpsizeDelay = 1;
    [Positive] public float unitAppearDelay = 1;

    /// <summary>The number of units after which the worm is full.</summary>
    public float maxEatUnitsCount = 20;

    /// <summary>The units around the building that are pulled into the worm's mouth.</summary>
    public SkillUnitsFilter unitsFilter = new() { inRange = 0 };
    public Magnet magnetData = new();

    /// <summary>The possible owners of the building that the eaten units attack, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter targetPointsOwnerFilter;

    /// <summary>The distance from the attacked building at which the eaten units reappear.</summary>
    public float spawnDistanceToPoint = 250;
    public SoundId audioWormEnd;
    public SoundId audioArmyRise;

    Magnet IMagnetHolder.magnet => magnetData;
    float IModifiableUnitsCount.effectUnitsCount { get => maxEatUnitsCount; set => maxEatUnitsCount = value; }
    float IModifiableEffectDurationSingle.effectDuration { get => eatTime; set => eatTime = value; }
    float IModifiableEffectProportion.effectProportion { get => percentToKillInsidePoint; set => percentToKillInsidePoint = value; }
    float IModifiableEffectRange.effectRange { get => unitsFilter.inRange; set => unitsFilter.inRange = value; }

    public override float reach => unitsFilter.inRange;

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The value stored for each building is the number of units that the worm eats there per second.</summary>
    public sealed class Modificator(PointsWorm info) : PointsModificatorBase(info)
    {
        private bool isEating => Memory<State>().phase == WormSkillPhase.Eating;

        public override Vector2? FindMovingPlace(float tickProgress)
        {
            ref var state = ref Memory<State>();
            if (state.phase < WormSkillPhase.Digging) return null;
            var time = state.timer + battle.time.GetTickTime(1) * tickProgress;
            return Vector2.Lerp(skillElement.position, state.exit,
                state.phase == WormSkillPhase.Digging ? Arithmetic.Clamp01(time / info.unitAppearDelay) : 1);
        }

        /// <summary>While the worm eats, it also swallows all arriving units, friend or foe, instead of letting them in.</summary>
        public override bool OnBeforeInside(PointInfo point, float count, Player attacker)
        {
            if (isEating) Memory<State>().eaten += count;
            return !isEating;
        }

        /// <summary>If the worm has already eaten units, the effect stays on a captured building, so that these units come out again.</summary>
        public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner)
        {
            if (Memory<State>().eaten <= 0) base.OnOwnerChanged(point, oldOwner, newOwner);
        }

        protected override void Apply(PointInfo point) => ValueOf(point) = point.garrison.value * info.percentToKillInsidePoint / info.eatTime;

        /// <summary>Enables the building again, which is disabled while the worm eats there.</summary>
        protected override void Undo(PointInfo point)
        {
            if (isEating) point.shutdown.EnableByModificator();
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
            WormSkillPhase.Rising => info.beforeDownsizeDelay,
            WormSkillPhase.Eating => state.eaten < info.maxEatUnitsCount ? info.eatTime : 0,
            WormSkillPhase.Swallowing => info.beforeUpsizeDelay,
            WormSkillPhase.Digging => info.unitAppearDelay,
            _ => info.appearDuration,
        };

        private void Begin(WormSkillPhase phase, ref State state)
        {
            state.phase = phase;
            if (phase == WormSkillPhase.Eating)
                foreach (var point in points) point.shutdown.DisableByModificator();
            else if (phase == WormSkillPhase.Swallowing)
            {
                foreach (var point in points) point.shutdown.EnableByModificator();
                battle.view.PlaySound(info.audioWormEnd, owner, skillElement.position);
            }
            else if (phase == WormSkillPhase.Digging) Leave(ref state);
            else if (phase == WormSkillPhase.Spitting) Spit(state);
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

        /// <summary>
        /// Chooses a random building to attack, and starts to dig. If the worm has eaten nobody, or there is no building to attack, the skill ends.
        /// </summary>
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
            var group = info.Raise(battle.gameplay.points[state.target], (int)MathF.Ceiling(state.eaten), info.spawnDistanceToPoint,
                battle.players.neutral);
            group?.SetFlag(UnitGroup.GroupFlags.GiveMorale, false);
            battle.view.PlaySound(info.audioArmyRise, owner, state.exit);
        }
    }

    private enum WormSkillPhase
    {
        /// <summary>The worm comes up below the building.</summary>
        Rising,
        Eating,
        Swallowing,

        /// <summary>The worm is on its way to the place where it comes up again.</summary>
        Digging,
        Spitting,
    }

    private struct State
    {
        public WormSkillPhase phase;

        /// <summary>Seconds since the phase has begun.</summary>
        public float timer;
        public float eaten;

        /// <summary>The index of the building that the eaten units attack.</summary>
        public int target;

        /// <summary>The place where the eaten units reappear.</summary>
        public Vector2 exit;
    }
}
