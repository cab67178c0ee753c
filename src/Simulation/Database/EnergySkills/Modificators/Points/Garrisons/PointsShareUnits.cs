using KX;
using KX.Content;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Lets two buildings share their garrisons: the affected one, and the one to which its owner sends units next. Both have all of the units, for
/// defence and for marching. At the end half of them stay in each.
/// </summary>
public sealed class PointsShareUnits : SkillPointModificatorInfoBase
{
    /// <summary>The possible owners of the other building, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter linkFilter = PlayersModule.PlayersFilter.AlliesAndMe;
    public SoundId audioLinkActivated;

    /// <summary>The sound of the object that flies between the buildings, each time it arrives.</summary>
    public SoundId audioFlyingLinkVariants;

    /// <summary>The height at which the object flies.</summary>
    public float effectVisualHeight = 150;

    /// <summary>Seconds that the object needs for the way there and back.</summary>
    [Divisor] public float visualLinkPeriod = 2;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsShareUnits info) : PointsModificatorBase(info)
    {
        private bool isShared => Memory<State>().phase == Phase.Shared;

        public override bool leadsHome => info.linkFilter is PlayersModule.PlayersFilter.Me or PlayersModule.PlayersFilter.AlliesAndMe;

        /// <summary>
        /// Whether the effect waits for the order that chooses the other building. This order can also be given from an empty building.
        /// </summary>
        public override bool IsReplacingUnitsMoveWithSomethingElse() => Memory<State>().phase == Phase.Waiting;

        public override bool CanReplaceSend(PointInfo from, PointInfo to)
            => values.isUsed && IsReplacingUnitsMoveWithSomethingElse() && CanShareWith(to);

        public override void ReplaceSend(PointInfo from, PointInfo to)
        {
            AddToPoint(to);
            skillElement.EnableSecondStage();
            Memory<State>() = new() { phase = Phase.Shared, sum = points.Sum(point => point.garrison.value) };
            foreach (var point in points) (point.garrison.value, point.garrison.values.valueVisualDivider) = (Memory<State>().sum, 2);
            battle.view.PlaySound(info.audioLinkActivated, owner, to.position);
        }

        public override void OnUnitCreated(Unit unit) => Balance();

        public override void OnAfterInside() => Balance();

        /// <summary>Ends the effect: a player who takes one of the buildings gets only that one.</summary>
        public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner) => skillElement.Deactivate(this);

        /// <summary>The position of the object that flies between the buildings, including its height.</summary>
        public override Vector2? FindMovingPlace(float tickProgress)
        {
            if (!isShared) return null;
            var turn = (Memory<State>().time + tickProgress * battle.time.GetTickTime(1)) / info.visualLinkPeriod * MathF.Tau;
            var ground = Vector2.Lerp(points.First().position, points.Last().position, (1 - Arithmetic.Cos(turn)) / 2);
            return ground + new Vector2(0, MathF.Abs(Arithmetic.Sin(turn)) * info.effectVisualHeight);
        }

        public override (Vector2 from, Vector2 to)? FindSpan() => isShared ? (points.First().position, points.Last().position) : null;

        protected override void OnTick(float deltaTime)
        {
            if (!isShared) return;
            Balance();
            ref var state = ref Memory<State>();
            var flights = CountFlights(state.time);
            state.time += deltaTime;
            if (CountFlights(state.time) is var now && now > flights)
                battle.view.PlaySound(info.audioFlyingLinkVariants, owner, (now % 2 == 0 ? points.First() : points.Last()).position);
        }

        protected override void Undo(PointInfo point)
        {
            if (!isShared) return;
            Balance();
            foreach (var each in points) (each.garrison.value, each.garrison.values.valueVisualDivider) = (Memory<State>().sum / 2, 1);
            Memory<State>().phase = Phase.Over;
        }

        /// <summary>Gives both buildings the same number of units. Units that join or leave one of them thus join or leave both.</summary>
        private void Balance()
        {
            if (!isShared) return;
            ref var sum = ref Memory<State>().sum;
            var before = sum;
            foreach (var point in points) sum += point.garrison.value - before;
            sum = float.Max(sum, 0);
            foreach (var point in points) point.garrison.value = sum;
        }

        private bool CanShareWith(PointInfo other) => battle.players.CompareMyRelations(other.owner, owner, info.linkFilter)
            && points.Append(other).All(point => point.cave == null) && other.GetFirstOrDefaultModificator<Modificator>() == null;

        private int CountFlights(float time) => (int)(time / info.visualLinkPeriod * 2);
    }

    private enum Phase
    {
        /// <summary>The player hasn't chosen the other building yet.</summary>
        Waiting,
        Shared,
        Over,
    }

    private struct State
    {
        public Phase phase;

        /// <summary>The units of both buildings together.</summary>
        public float sum;

        /// <summary>Seconds since the buildings share their units.</summary>
        public float time;
    }
}
