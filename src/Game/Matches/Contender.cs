using Stage.Texts;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>One of those who are about to meet.</summary>
/// <param name="relation">What they are to the people at this machine, such as "You" or "Ally"; none for an opponent.</param>
public sealed record Contender(PlayerData seat, Matching.PlayerConnectionInfo player, string? relation)
{
    /// <summary>In the order of the seats, but partners beside each other.</summary>
    public static Contender[] FindAll(MapHeader map, Matching.Result match)
    {
        var people = Array.FindAll(match.connectedPlayers, player => !player.isBot);
        var isTeamMatch = match.mode == Mode.COOP;
        return [.. match.connectedPlayers.OrderBy(player => isTeamMatch ? player.info.team : default)
            .Select(player => new Contender(map.GetPlayerByColor(player.info.color), player, FindRelation(player)))];

        string? FindRelation(Matching.PlayerConnectionInfo player)
        {
            if (!player.isBot) return Sofa.GetName(player.user.id, isAlone: people.Length == 1);
            var isAlly = isTeamMatch && people.Length > 0 && Array.TrueForAll(people, person => person.info.team == player.info.team);
            return isAlly ? Localization.Get("Match|Ally") : null;
        }
    }
}
