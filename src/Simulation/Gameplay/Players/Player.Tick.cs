using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

public sealed partial class Player
{
    private bool previousDeadState;

    public void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        if (!values.isInitialized) customRules.OnBattleStarted(this);
        values.isInitialized = true;
        if (previousDeadState != values.dead) onDeadChanged?.Invoke();
        previousDeadState = values.dead;
        customRules.AdvanceTick(this, deltaTime);
        RecalcUnitsCount();
        CheckHasAnyUnits();
        CheckAndUnfreezeUnits();
        UnitAnimationTask.ApplyAll(this);
        AddPassiveEnergy(deltaTime);
        if (RunsOut(ref values.surrenderTimer, deltaTime)) OnDefeatAllUnits();
        UpdateMorale(deltaTime);
        if (values.specialSkillCooldown > 0) values.specialSkillCooldown -= deltaTime;
        if (RunsOut(ref values.sendDefeatTimer, deltaTime)) ReportDefeat();
        if (RunsOut(ref values.sendVictoryTimer, deltaTime)) SendVictory();
    }

    /// <summary>The rules of winning ask in the middle of a tick, after units have come and died: this looks anew.</summary>
    public void CheckHasAnyUnits()
    {
        ref var values = ref this.values;
        var players = battle.players;
        values.hasAnyUnits = values.currentUnitsCount >= 1
            || (!values.dead && (players.HasAnyBuildingUnit(this) || players.HasAnyGroupUnit(this) || players.HasAnySoulUnit(this)));
    }

    private void RecalcUnitsCount()
    {
        ref var values = ref this.values;
        ref readonly var army = ref battle.players.armies[index];
        stats.Set(PlayerStatistic.Key.PointsCount, army.points);
        if (army.walking > values.maxUnitsOnTheField)
        {
            values.maxUnitsOnTheField = army.walking;
            stats.Set(PlayerStatistic.Key.MaxUnitsOnTheField, army.walking);
        }
        values.currentClonedUnitsCount = army.clones;
        if (values.currentUnitsCount == army.total) return;
        values.currentUnitsCount = army.total;
        RecalculateCoefficients();
        onUnitsChanged?.Invoke(this);
    }

    private void CheckAndUnfreezeUnits()
        => values.needUnfreezeAllClones = !battle.players.armies[index].hasRealGroup && !battle.players.HasAnyBuildingUnit(this);

    /// <summary>Whether a timer ends in this tick. One at 0 stands still.</summary>
    private static bool RunsOut(ref float timer, float deltaTime)
    {
        if (timer <= 0) return false;
        timer -= deltaTime;
        return timer <= 0;
    }
}
