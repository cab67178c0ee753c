using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>The end of a match for one player. The rules of winning decide it.</summary>
public sealed partial class Player
{
    /// <param name="reason">Why the player is out; none for a draw.</param>
    public void Defeat(DefeatStatus reason)
    {
        status.defeatStatus = reason;
        if (!Fall()) return;
        // who gives up keeps everything for another moment
        if (reason == DefeatStatus.Surrender) values.surrenderTimer = battle.parameters.common.surrenderTimeout;
        if (values.surrenderTimer <= 0) LoseEverything();
        reports.OnDefeat(reason);
    }

    public void Draw() => Defeat(DefeatStatus.None);

    public void Victory()
    {
        battle.environment.OnPlayerVictory(this);
        ref var values = ref this.values;
        if (values.dead || values.ended) return;
        values.ended = true;
        buildings.UpdatePointsCount();
        reports.OnVictory();
    }

    /// <returns>False when the match was over for the player before.</returns>
    private bool Fall()
    {
        ref var values = ref this.values;
        values.dead = true;
        if (values.ended) return false;
        values.ended = true;
        values.winner = false;
        buildings.UpdatePointsCount();
        return true;
    }

    /// <summary>Gives all buildings and units to the neutral side, and ends all skills.</summary>
    private void LoseEverything()
    {
        battle.skills.End(this);
        var neutral = battle.players.neutral;
        foreach (var point in battle.gameplay.points)
            if (point.owner == this) point.capture.OnCatch(neutral, isGameEnd: true);
        battle.units.ChangeOwner(this, neutral);
        battle.players.armies.Count();
        army.Clear();
    }
}
