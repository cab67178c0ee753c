namespace VL2.Gameplay.Modules.Mods;

/// <summary>
/// When all beacons (domination points) have been held for some time, the players whose side holds none of them lose. In a match with teams, one team
/// must hold them all.
/// </summary>
internal sealed class Domination(Module control) : ModBase(control)
{
    public override void AdvanceTick(float deltaTime)
    {
        var holders = FindHolders();
        if (holders == 0) return;
        foreach (var player in players)
            if ((holders & 1 << player.index) == 0) control.Defeat(player);
    }

    /// <summary>One bit for each player whose side holds a beacon; 0 until all beacons are held as the rules require.</summary>
    private int FindHolders()
    {
        var holders = 0;
        Player? first = null;
        foreach (var point in battle.gameplay.points)
        {
            if (!point.isDominationPoint) continue;
            if (point.goal.values.dominationTimer > 0) return 0;
            var owner = point.owner;
            if (!battle.multiscreen.IsPointInsideScreen(owner, point)) continue;
            // players who have given up keep their buildings for a moment, but no longer count
            if (owner == battle.players.neutral || owner.values.dead) return 0;
            first ??= owner;
            if (!isFreeForAll && !battle.players.InAlliance(first, owner)) return 0;
            foreach (var player in players)
                if (battle.players.InAlliance(player, owner)) holders |= 1 << player.index;
        }
        return holders;
    }
}
