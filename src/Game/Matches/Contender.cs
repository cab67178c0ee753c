using VL2.Database;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>One of those who are about to meet.</summary>
/// <param name="isAlly">Fights beside the person at this machine.</param>
public sealed record Contender(PlayerData seat, Matching.PlayerConnectionInfo player, bool isAlly)
{
    /// <summary>In the order of the seats, but partners beside each other.</summary>
    public static Contender[] FindAll(MapHeader map, Matching.Result match)
    {
        var me = Array.Find(match.connectedPlayers, player => !player.isBot);
        return match.mode != Mode.COOP
            ? Array.ConvertAll(match.connectedPlayers, player => Seat(player, isAlly: false))
            : [.. match.connectedPlayers.OrderBy(player => player.info.team).Select(player => Seat(player, player != me && player.info.team == me?.info.team))];

        Contender Seat(Matching.PlayerConnectionInfo player, bool isAlly) => new(map.GetPlayerByColor(player.info.color), player, isAlly);
    }
}
