namespace VL2.Gameplay.Modules.Mods;

/// <summary>The score of the throne's owner and their allies counts down. The first to reach zero win the match.</summary>
internal sealed class KingOfTheHill : ModBase
{
    public KingOfTheHill(Module control) : base(control)
    {
        var score = battle.mapHeader.GetKingOfTheHillScore(battle.parameters.common.mode);
        foreach (var player in players) player.kingOfTheHillScore = score;
    }

    public override void AdvanceTick(float deltaTime)
    {
        Player? king = null;
        foreach (var player in players)
        {
            // players who have given up keep the throne for a moment, but can no longer win
            if (player.values.dead) continue;
            var score = player.kingOfTheHillScore;
            if (score <= 0 && (king == null || score < king.kingOfTheHillScore)) king = player;
        }
        if (king == null) return;
        foreach (var player in players)
            if (!battle.players.InAlliance(player, king)) control.Defeat(player);
    }
}
