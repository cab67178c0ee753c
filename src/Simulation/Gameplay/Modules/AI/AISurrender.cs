using VL2.Database;

namespace VL2.Gameplay.Modules.AI;

/// <summary>
/// Makes a computer player surrender once its team is beaten, so that the winner doesn't have to search the map for the last village.
/// </summary>
internal sealed class AISurrender(Player player)
{
    private readonly Battle battle = player.battle;
    private readonly BattleParametersInfo.Surrender rule = player.battle.parameters.surrender;

    /// <summary>Whether a much weaker team counts as beaten, which depends on the goal of the map.</summary>
    private readonly bool isPossible
        = player.battle.mapHeader.goal is not (MapHeader.Goal.Lanterns or MapHeader.Goal.HoldOut or MapHeader.Goal.Journey);

    /// <summary>For how many seconds the player's side has been beaten.</summary>
    private float beatenFor;

    public void Update(float deltaTime)
    {
        beatenFor = isPossible && IsBeaten() ? beatenFor + deltaTime : 0;
        if (beatenFor == 0 || beatenFor < rule.duration) return;
        beatenFor = 0;
        player.Surrender();
    }

    private bool IsBeaten()
    {
        var strongest = 0;
        foreach (var other in battle.players.players)
            if (!battle.players.InAlliance(other, player)) strongest = int.Max(strongest, CountSoldiers(other));
        return CountSoldiers(player) < rule.armyShare * strongest && !HasMoreBuildings() && !IsWithPeople()
            && !WillGetBuildingBack(player);
    }

    /// <summary>Whether the player's team will get back a building that another player only holds temporarily.</summary>
    internal static bool WillGetBuildingBack(Player player)
    {
        foreach (var other in player.battle.players.players)
            if (!other.values.dead && player.battle.players.InAlliance(other, player) && other.buildings.HasPossessedBuilding()) return true;
        return false;
    }

    /// <summary>Counts the units of a whole team.</summary>
    private int CountSoldiers(Player side)
    {
        var count = 0;
        foreach (var other in battle.players.players)
            if (!other.values.dead && battle.players.InAlliance(other, side)) count += other.values.army.currentUnitsCount;
        return count;
    }

    private bool HasMoreBuildings()
    {
        var count = 0;
        foreach (var point in battle.gameplay.points)
            if (battle.players.InAlliance(point.owner, player)) count++;
        return count > rule.mostBuildings;
    }

    /// <summary>Whether a human player on the computer player's team is still in the match.</summary>
    private bool IsWithPeople()
    {
        foreach (var other in battle.players.players)
            if (!other.isBot && !other.values.dead && battle.players.InAlliance(other, player)) return true;
        return false;
    }
}
