using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player's buildings against those of the enemy who has most. It has to be true for each of the kinds.</summary>
public sealed class MyVsEnemiesPointsCountCheck : EnemiesCheck
{
    public PointInfo.Type pointTypes;

    protected override bool Holds(Player owner)
    {
        for (var kind = 1; kind <= (int)PointInfo.Type.Special10; kind <<= 1)
            if (((int)pointTypes & kind) != 0 && !Holds(owner, (PointInfo.Type)kind)) return false;
        return pointTypes != 0;
    }

    private bool Holds(Player owner, PointInfo.Type kind)
    {
        var highest = 0;
        foreach (var player in owner.battle.players.players)
            if (IsEnemy(player, owner)) highest = int.Max(highest, player.buildings.CountWorking(kind));
        return condition.Holds(owner.buildings.CountWorking(kind), highest);
    }
}
