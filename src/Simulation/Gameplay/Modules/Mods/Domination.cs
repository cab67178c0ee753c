namespace VL2.Gameplay.Modules.Mods;

/// <summary>
/// Whoever holds all marked buildings for a moment wins: in teams all others lose, and without teams those who hold none of them.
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

    /// <summary>One bit for each player who holds a marked building, and for their allies; 0 while nothing is decided.</summary>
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
            // a player who gives up keeps everything for a moment, but no longer for the match
            if (owner == battle.players.neutral || owner.values.dead) return 0;
            first ??= owner;
            if (!isFreeForAll && !battle.players.InAlliance(first, owner)) return 0;
            foreach (var player in players)
                if (battle.players.InAlliance(player, owner)) holders |= 1 << player.index;
        }
        return holders;
    }
}
