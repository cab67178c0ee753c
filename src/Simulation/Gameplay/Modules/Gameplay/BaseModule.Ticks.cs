/*
 * Advances the timers of a building by one tick. Upgrade, fire, freeze and attack timers run for
 * every owner, while the countdowns of the game modes stop as long as the point is neutral. A
 * freeze ends either when its timer runs out or through a direct call of StopFreeze.
 */
namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>What passes with time.</summary>
public sealed partial class BaseModule
{
    /// <summary>So near to victory everybody hears of it.</summary>
    private const float LastStretch = 100;

    public override void AdvanceTick(float deltaTime)
    {
        ref var values = ref this.values;
        // Cleared on every tick, so a bonus has to be set again after this to last.
        values.additionalSmithyLevel = 0;
        if (values.lostDefendersCounter.timer > 0 && (values.lostDefendersCounter.timer -= deltaTime) <= 0)
            values.lostDefendersCounter = default;
        UpdateUpgrade(deltaTime);
        UpdateFire(deltaTime);
        UpdateFreeze(deltaTime);
        CheckAttacks();
        // Fight sets this to 1 and adds up lostDefenders while it is positive, so a pause longer
        // than that starts a new sum.
        if (values.attackTimer > 0) values.attackTimer -= deltaTime;
        if (point.owner == battle.players.neutral) return;
        if (point.modeType == PointInfo.Type.Domination && values.dominationTimer > 0) values.dominationTimer -= deltaTime;
        if (point.modeType == PointInfo.Type.KingOfTheHill) UpdateKingOfTheHillScore(deltaTime);
    }

    /// <summary>Nothing happens to a building that isn't frozen.</summary>
    public void StopFreeze()
    {
        if (!values.frozen) return;
        values.frozen = false;
        values.freezeTimer = 0;
        point.EnableByModificator();
    }

    private void UpdateFreeze(float deltaTime)
    {
        // The timer is only reduced while the building is frozen, as the second condition isn't
        // evaluated otherwise.
        if (values.frozen && (values.freezeTimer -= deltaTime) <= 0) StopFreeze();
    }

    /// <summary>Whoever holds the hill counts down to victory, together with their team.</summary>
    private void UpdateKingOfTheHillScore(float deltaTime)
    {
        var owner = point.owner;
        if (!battle.multiscreen.IsPointInsideScreen(owner, point)) return;
        var delta = owner.customRules.GetKingOfTheHillDelta(battle.parameters.common.kingOfTheHillScoreVelocity * deltaTime);
        var score = owner.kingOfTheHillScore;
        var next = MathF.Max(score - delta, 0);
        // True only on the tick that crosses the mark: from 100.5 to 99.5 it plays, from 99.5 on
        // it doesn't.
        if (score > LastStretch && next <= LastStretch) battle.view.PlaySound(battle.map.audio.kingOfTheHill100Points, owner);
        foreach (var player in battle.players.players)
            if (battle.players.InAlliance(player, owner)) player.kingOfTheHillScore = next;
    }
}
