using KX;
using KX.Content;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Lets two buildings share their garrisons. The player chooses the second building by an order to send units there, but no units leave. Each
/// building can then use the units of both, and keeps half of them at the end.
/// </summary>
public sealed class PointsShareUnits : SkillPointModificatorInfoBase
{
    /// <summary>The possible owners of the other building, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter linkFilter = PlayersModule.PlayersFilter.AlliesAndMe;
    public SoundId audioLinkActivated;

    /// <summary>Played each time the object that flies between the buildings arrives at one of them.</summary>
    public SoundId audioFlyingLinkVariants;

    /// <summary>The maximum height of the flying object.</summary>
    public float effectVisualHeight = 150;

    /// <summary>Seconds in which the object flies to the other building and back.</summary>
    [Positive] public float visualLinkPeriod = 2;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsShareUnits info) : PointsModificatorBase(info)
    {
        private bool isShared => Memory<State>().phase == Phase.Shared;

        public override bool needsFriendlyTarget => info.linkFilter is PlayersModule.PlayersFilter.Me or PlayersModule.PlayersFilter.AlliesAndMe;

        /// <summary>Whether the player still has to choose the other building.</summary>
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

        /// <summary>Ends the effect, so that the new owner doesn't share units with the other building.</summary>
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

        /// <summary>Adds up the gains and losses of both buildings, so that both have the same number of units again.</summary>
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

        /// <summary>Seconds since the buildings began to share their units.</summary>
        public float time;
    }
}
