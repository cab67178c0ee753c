using VL2.Gameplay;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database;

/// <summary>Makes one test attack, and then gives the human player time to settle on their side of the map.</summary>
public sealed class AI6PatientMind : AI6CustomFactory
{
    /// <summary>The building that the AI attacks first, and the number of units that this attack needs.</summary>
    public int testAttackTarget;
    public int testAttackCount = 5;

    /// <summary>The buildings that the AI spares until none of them is neutral, but no longer than <see cref="playerDevelopTimeout"/>.</summary>
    public int[] playerSide = [];

    /// <summary>Seconds after which the AI no longer spares any building.</summary>
    public float playerDevelopTimeout = 30;

    public override AI6Ranker CreateRanker(AI6ComplexityInfo difficulty, AI6MapState mapState) => new Ranker(this, difficulty, mapState);

    private sealed class Ranker(AI6PatientMind mind, AI6ComplexityInfo difficulty, AI6MapState mapState) : AI6Ranker(difficulty, mapState)
    {
        private const float TestRank = 1000;

        private State state;

        private enum State
        {
            PerformingTestAttack,
            LettingPlayerDevelop,
            Normal,
        }

        public override void Update(Player player)
        {
            var battle = player.battle;
            if (state == State.PerformingTestAttack && IsTestAttackOnItsWay(battle)) state = State.LettingPlayerDevelop;
            if (battle.time.GetBattleTime() >= mind.playerDevelopTimeout || (state == State.LettingPlayerDevelop
                && Array.TrueForAll(mind.playerSide, index => battle.gameplay.GetPointInfo(index)?.owner.info.isNeutral == false)))
                state = State.Normal;
            base.Update(player);
        }

        public override Rank? GetAttackRank(Player player, PointInfo point) => state switch
        {
            State.PerformingTestAttack => point.index == mind.testAttackTarget ? new(RankType.Attack, point, TestRank, mind.testAttackCount) : null,
            State.LettingPlayerDevelop when mind.playerSide.Contains(point.index) => null,
            _ => base.GetAttackRank(player, point),
        };

        private bool IsTestAttackOnItsWay(Battle battle)
        {
            foreach (var group in battle.units.groups)
                if (group.toPoint.index == mind.testAttackTarget) return true;
            return false;
        }
    }
}
