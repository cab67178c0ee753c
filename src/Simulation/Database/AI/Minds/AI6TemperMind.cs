using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database;

/// <summary>Plays like the usual AI, but overrates some actions. Players can notice this and take advantage of it.</summary>
public sealed class AI6TemperMind : AI6CustomFactory
{
    // The factors by which the AI overrates:

    /// <summary>A building that it has lost.</summary>
    public float lostHome = 1;

    /// <summary>A building that has units on their way to another building.</summary>
    public float emptyHome = 1;

    /// <summary>An upgrade of its own buildings.</summary>
    public float building = 1;

    /// <summary>
    /// For each difficulty, the share of its largest possible army that the AI gathers before it attacks other players. It then goes on attacking
    /// until less than half of that share is left.
    /// </summary>
    public float[] gathering = [];

    public override AI6Ranker CreateRanker(AI6ComplexityInfo difficulty, AI6MapState mapState) => new Ranker(this, difficulty, mapState);

    private sealed class Ranker(AI6TemperMind mind, AI6ComplexityInfo difficulty, AI6MapState mapState) : AI6Ranker(difficulty, mapState)
    {
        /// <summary>Whether the AI has ever owned each building, by the building's index.</summary>
        private readonly bool[] wasOwn = new bool[mapState.count];
        private readonly AI6MapState board = mapState;
        private readonly float gathering
            = mind.gathering.ElementAtOrDefault(int.Max(0, Array.IndexOf(MapPointsModule.complexityTypes, difficulty.complexity)));
        private Player? self;
        private bool isMarching;

        /// <summary>The number of available units in all buildings of the AI.</summary>
        private int ready;

        public override void Update(Player player)
        {
            self = player;
            foreach (var point in player.battle.gameplay.points) wasOwn[point.index] |= point.owner == player;
            var army = player.values.army.currentUnitsCount / float.Max(1, player.army.GetUnitsMaxCount());
            isMarching = army >= (isMarching ? gathering / 2 : gathering);
            ready = CountReady(player);
            base.Update(player);
        }

        /// <summary>Ranks the AI's own attacks by its special preferences, and attacks of other players as usual.</summary>
        public override Rank? GetAttackRank(Player player, PointInfo point)
        {
            var usual = base.GetAttackRank(player, point);
            if (player != self || usual is not { } attack) return usual;
            if (!isMarching && Distances.IsEnemy(player, point)) return null;
            if (gathering > 0 && Distances.IsEnemy(player, point) && ready > attack.need)
                attack = attack with { need = ready, spare = ready - attack.need };
            return Weigh(attack, (wasOwn[point.index] ? mind.lostHome : 1) * (HasJustSent(point) ? mind.emptyHome : 1));
        }

        public override Rank? GetUpgradeRank(Player player, PointInfo point)
            => base.GetUpgradeRank(player, point) is { } upgrade ? Weigh(upgrade, mind.building) : null;

        private int CountReady(Player player)
        {
            var count = 0f;
            foreach (var point in player.battle.gameplay.points)
                if (point.owner == player) count += board.GetPointState(point).availableUnits;
            return (int)count;
        }

        /// <summary>Weights a rank with a factor. A factor above 1 also raises negative ranks.</summary>
        private static Rank Weigh(in Rank rank, float factor) => rank with { rank = rank.rank + MathF.Abs(rank.rank) * (factor - 1) };

        private static bool HasJustSent(PointInfo point)
        {
            foreach (var group in point.battle.units.groups)
                if (group.fromPoint == point && group.owner == point.owner && !group.isFake) return true;
            return false;
        }
    }
}
