/*
 * Moves one player forward by a tick. AdvanceTick first runs the custom rules and takes over the
 * army counts, then adds energy, updates morale and runs down the timers. Defeat and SendDefeat
 * start two of these timers; when they end, the player's property is given away or the defeat is
 * reported.
 */
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

public sealed partial class Player
{
    /// <summary>Not in the state, so that those who watch also hear when the match goes back and the player is there again.</summary>
    private bool previousDeadState;

    public void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (battle.tick == 0) customRules.OnBattleStarted(this);
        if (previousDeadState != values.dead) onDeadChanged?.Invoke();
        previousDeadState = values.dead;
        customRules.AdvanceTick(this, deltaTime);
        RecalcUnitsCount();
        CheckAndUnfreezeUnits();
        UnitAnimationTask.ApplyAll(this);
        AddPassiveEnergy(deltaTime);
        // The timer starts when the player surrenders, so buildings and units change hands only
        // once it has run out.
        if (RunsOut(ref values.surrenderTimer, deltaTime)) LoseEverything();
        UpdateMorale(deltaTime);
        if (values.specialSkillCooldown > 0) values.specialSkillCooldown -= deltaTime;
        if (RunsOut(ref values.sendDefeatTimer, deltaTime)) ReportDefeat();
        if (RunsOut(ref values.sendVictoryTimer, deltaTime)) SendVictory();
    }

    private void RecalcUnitsCount()
    {
        ref var values = ref this.values;
        ref readonly var army = ref battle.players.armies[index];
        stats.Set(PlayerStatistic.Key.PointsCount, army.points);
        stats.Set(PlayerStatistic.Key.MaxUnitsOnTheField, float.Max(stats.Get(PlayerStatistic.Key.MaxUnitsOnTheField), army.walking));
        // Stored before the early return, because GetUnitsMaxCount adds the clones even when the
        // total stays the same.
        values.currentClonedUnitsCount = army.clones;
        if (values.currentUnitsCount == army.total) return;
        values.currentUnitsCount = army.total;
        RecalculateCoefficients();
        onUnitsChanged?.Invoke(this);
    }

    /// <summary>
    /// True once neither a real group nor a unit in a building is left.
    /// </summary>
    private void CheckAndUnfreezeUnits()
        => values.needUnfreezeAllClones = !battle.players.armies[index].hasRealGroup && !battle.players.HasAnyBuildingUnit(this);

    /// <summary>Whether a timer ends in this tick. One at 0 stands still.</summary>
    private static bool RunsOut(ref float timer, float deltaTime)
    {
        // Makes the end show up just once: a timer of 1 with steps of 0.25 gives true in the
        // fourth tick, and false from then on.
        if (timer <= 0) return false;
        timer -= deltaTime;
        return timer <= 0;
    }
}
