using System.Globalization;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using static VL2.Database.RaceInfo;
using Network = VL2.Gameplay.Modules.Network;

namespace Tools.Openings;

/// <summary>Converts the start of a match to an opening for the computer players of its map.</summary>
internal static class OpeningWriter
{
    private const float LastSecond = 60;

    public static string Write(Battle battle, PlayerColor color)
    {
        var player = battle.players.GetByColor(color) ?? throw new UsageException($"Nobody plays as {color}");
        var actions = battle.network.playedCommands.Where(command => command.networkGroup == NetworkGroup.Players
            && command.networkId == player.networkId)
            .Select(command => Write(command, command.header.tick * Network.Module.ONE_TICK_TIME)).OfType<string>();
        return $"\"color\": \"{color}\", \"actions\": [\n  {string.Join(",\n  ", actions)}\n]";
    }

    private static string? Write(NetworkPackage command, float time) => (command.methodName, command.parameters) switch
    {
        _ when time > LastSecond => null,
        ("MoveUnits_RPC", [List<int> from, List<int> counts, int to])
            => $"{{ \"class\": \"DebutMove\", \"time\": {Round(time)}, \"from\": [{string.Join(", ", from)}], \"counts\": [{string.Join(", ",
            counts)}], \"to\": {to} }}",
        ("UpgradeBuildings_RPC", [List<int> points, byte action])
            => $"{{ \"class\": \"DebutUpgrade\", \"time\": {Round(time)}, \"points\": [{string.Join(", ",
            points)}], \"action\": \"{(InputAction)action}\" }}",
        _ => null,
    };

    private static string Round(float time) => time.ToString("0.#", CultureInfo.InvariantCulture);
}
