using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.AI;

namespace Simulation.Tests.Battles.AI;

/// <summary>Creates matches in which the first player is a computer player. The others are people who do nothing by themselves.</summary>
internal static class TestBots
{
    public static readonly AI6BuildingWorth worth = new()
    {
        villages = [[20, 30], [50, 60], [80, 100], [110, 140], [150, 180]],
        upgrades = [[30, 40], [25, 30], [16, 20]],
        newVillage = [50], newSmithy = [60, 40, 0], newTower = [5, 30],
    };

    public static Battle Start(TestMatch match, AIComplexityInfo complexity)
    {
        match.host.createModule = (slot, battle) => slot == ModuleSlot.AI ? new Module(battle) : null;
        match.header.aiAlgorithm = complexity.GetAlgorithm();
        var setup = match.CreateSetup();
        setup.matchingResult.connectedPlayers[0].isBot = true;
        var battle = new Battle(setup with { aiComplexities = [complexity] }, match.host);
        battle.Load();
        battle.Start();
        return battle;
    }

    /// <returns>The arguments of the first command of this kind.</returns>
    public static string PlayUntil(Battle battle, string kind)
    {
        for (var frames = 0; frames < 300; frames++)
        {
            battle.PlayFrame();
            if (GetOrders(battle, kind) is [var first, ..]) return first;
        }
        throw new InvalidOperationException($"It never gives {kind}");
    }

    /// <summary>The commands of a kind with their arguments, such as "0, 10, 2" for ten units from the first building to the third.</summary>
    public static List<string> GetOrders(Battle battle, string kind) => [.. battle.network.playedCommands
        .Where(command => command.methodName == kind)
        .Select(command => string.Join(", ", command.parameters.Select(value => value is List<int> list ? string.Join(" ", list) : value)))];
}
