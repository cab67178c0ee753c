using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace VL2.Database;

/// <summary>Knows the dangerous waves that regularly cross a map, such as flames, and avoids them when it attacks or defends.</summary>
public sealed class AI6WaveMind : AI6CustomFactory
{
    public bool avoidFreezeWaveForAttacks = true;
    public bool avoidFreezeWaveForDefenses = true;

    /// <summary>Seconds after the start of a wave in which the AI sends no units to attack or defend.</summary>
    public float refreshTimeAfterFreezeWave = 2;

    /// <summary>
    /// How many seconds ahead the AI checks whether its units would meet a wave. At 0, it sends only units that arrive before the next wave starts.
    /// </summary>
    public float foresight;

    public override AI6Worker CreateWorker(AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState)
        => new Worker(this, ai, difficulty, player, mapState);

    private sealed class Worker(AI6WaveMind mind, AI6 ai, AI6ComplexityInfo difficulty, Player player, AI6MapState mapState)
        : AI6Worker(ai, difficulty, player, mapState)
    {
        /// <summary>Seconds between two waves on the first path along which the map casts skills; 0 if there is none.</summary>
        private readonly float interval = player.battle.map.environment.autoSkills.skillSplines.FirstOrDefault()?.emitPeriod ?? 0;

        /// <summary>Seconds until the first wave; 0 or less if it comes after the usual interval.</summary>
        private readonly float first = player.battle.map.environment.autoSkills.skillSplines.FirstOrDefault()?.firstEmissionCooldown ?? 0;

        protected override bool CanSendUnitsForAttackOrDefense(in Rank rank, PointInfo sourcePoint, int units)
        {
            if (interval <= 0 || !(rank.type == RankType.Attack ? mind.avoidFreezeWaveForAttacks : mind.avoidFreezeWaveForDefenses)) return true;
            var sinceWave = (player.battle.time.GetBattleTime() + interval - float.Max(0, first)) % interval;
            if (sinceWave < mind.refreshTimeAfterFreezeWave) return false;
            if (mind.foresight > 0) return !player.battle.environment.dangers.IsAhead(sourcePoint, rank.point, units, mind.foresight);
            var way = Distances.GetDistanceBetweenPoints(sourcePoint, rank.point) / player.strength.GetUnitsSpeed();
            var leaving = AI6Shared.GetUnitsRowSpawnTime(player) * (units / AI6Shared.maxUnitsInOneRow);
            return interval - sinceWave >= way + leaving;
        }
    }
}
