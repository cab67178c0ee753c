/*
 * Tracks, for each player, whether an attack on the building is running, and turns its start and
 * outcome into statistics for both sides. AddAttacker opens an attack, and it is closed once: as a
 * success in CountLostPoint when that player takes the building, or as a failure in AdvanceTick.
 * The per-player data lies in the building's state. The other methods keep no state of their own
 * and only add up losses, kills and captures.
 */
using System.Runtime.CompilerServices;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Adds the results of fights for the building to the players' statistics.</summary>
public sealed class FightStatistics(PointInfo point) : PointInfo.Module(point)
{
    private ref Attackers attackers => ref point.state.attackers;

    /// <summary>Counts a player's attack as failed after one second without a hit.</summary>
    public override void AdvanceTick(float deltaTime)
    {
        ref var attackers = ref this.attackers;
        for (var i = 0; i < PlayersModule.MaxPlayersCount; i++)
        {
            ref var attack = ref attackers[i];
            // AddAttacker renews the tick with each hit, so three hits 0.5 seconds apart are one
            // attack, which fails one second after the third.
            if (!attack.isAttacking || battle.time.GetTickTime(battle.tick - attack.lastAttackTick) < 1) continue;
            attack.isAttacking = false;
            battle.players.GetByIndex(i)!.stats.Add(Key.AttackFailCount, 1);
            // The success goes to whoever owns the building when the time runs out.
            point.owner.stats.Add(Key.DefenseSuccessCount, 1);
        }
    }

    /// <summary>
    /// BuildingFight calls this for arriving units but not for skills, so a skill neither opens an
    /// attack nor prolongs one.
    /// </summary>
    public void AddAttacker(Player player)
    {
        ref var attack = ref attackers[player.index];
        attack.lastAttackTick = battle.tick;
        if (attack.isAttacking) return;
        attack.isAttacking = true;
        point.owner.stats.Add(Key.DefenseCount, 1);
        player.stats.Add(Key.AttackCount, 1);
    }

    public static void CountLosses(Player attacker, Player defender, float attackersLost, float defendersLost)
    {
        attacker.stats.Add(Key.UnitsDeadByAttack, attackersLost);
        attacker.stats.Add(Key.UnitsKilledByPlayerAttack, defendersLost);
        defender.stats.Add(Key.UnitsDeadByDefense, defendersLost);
        defender.stats.Add(Key.UnitsKilledByPlayerDefense, attackersLost);
        // These kills are already included in UnitsKilledByPlayerAttack above.
        if (defender.info.isNeutral && !attacker.info.isNeutral) attacker.stats.Add(Key.NeutralUnitsKilled, defendersLost);
    }

    public static void CountKillsBySkill(Player caster, Player victim, float killed)
    {
        caster.stats.Add(Key.UnitsKilledByPlayerSkills, killed);
        victim.stats.Add(Key.UnitsDeadBySkills, killed);
    }

    /// <summary>
    /// Must run before the building changes hands, since point.owner is read here as the player who
    /// loses it.
    /// </summary>
    public void CountCapture(Player attacker, bool isSabotage)
    {
        ref var stats = ref attacker.stats;
        stats.Add(Key.PointsCatchedAll, 1);
        // A capture by sabotage counts only in the total and under its own key, not by type or as
        // neutral.
        if (isSabotage)
        {
            stats.Add(Key.PointsCatchedBySaboutage, 1);
            return;
        }
        stats.Add(Key.PointsCatched, 1);
        if (point.owner.info.isNeutral) stats.Add(Key.PointsCatchedNeutral, 1);
        var ofType = point.type switch
        {
            PointInfo.Type.House => Key.PointsCatchedHouse,
            PointInfo.Type.Smithy => Key.PointsCatchedSmithy,
            PointInfo.Type.Tower => Key.PointsCatchedTower,
            _ => Key.None,
        };
        if (ofType != Key.None) stats.Add(ofType, 1);
    }

    public void CountNewPoint(Player newOwner, Player oldOwner)
    {
        ref var stats = ref newOwner.stats;
        var others = newOwner.buildings.GetPointsCount(point);
        stats.Add(Key.PointsCount, 1);
        if (others == 0) stats.Set(Key.PointsCatchedWhenYouHomeless, 1);
        if (!oldOwner.info.isNeutral) stats.Set(Key.LastPointsCountWhenEnemyPointCatched, others);
    }

    public void CountLostPoint(Player newOwner, Player oldOwner)
    {
        ref var stats = ref oldOwner.stats;
        stats.Add(Key.PointsLost, 1);
        stats.Subtract(Key.PointsCount, 1);
        if (!newOwner.info.isNeutral && HasOneAgainstAllOthers(oldOwner)) stats.Set(Key.YouHaveOnlyOnePointLeft, 1);

        // Clearing the flag here keeps AdvanceTick from also counting the won attack as failed.
        // Attacks by other players stay open and time out there.
        ref var attack = ref attackers[newOwner.index];
        if (!attack.isAttacking) return;
        attack.isAttacking = false;
        newOwner.stats.Add(Key.AttackSuccessCount, 1);
        stats.Add(Key.DefenseFailCount, 1);
    }

    /// <summary>Whether the player has only one building left, while other players hold all the others.</summary>
    private bool HasOneAgainstAllOthers(Player player)
    {
        var own = 0;
        foreach (var other in battle.gameplay.points)
        {
            var owner = other.owner;
            // A single neutral building is enough to rule the case out.
            if (owner.info.isNeutral) return false;
            if (owner == player) own++;
        }
        return own == 1;
    }

    public struct AttackData
    {
        /// <summary>
        /// Only meaningful while isAttacking is set.
        /// </summary>
        public long lastAttackTick;
        public bool isAttacking;
    }

    /// <summary>The attacks on the building, by player index.</summary>
    [InlineArray(PlayersModule.MaxPlayersCount)]
    public struct Attackers
    {
        /// <summary>
        /// The runtime repeats this one field for each player index, so the struct must not get a
        /// second field.
        /// </summary>
        private AttackData first;
    }
}
