using Stage.Texts;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>A player in a match that is about to begin.</summary>
/// <param name="relation">The player's relation to the people at this machine, such as "You" or "Ally"; null for all other players.</param>
public sealed record Contender(PlayerData seat, Matching.PlayerConnectionInfo player, Func<string>? relation)
{
    /// <summary>The player's name, or their hero's name if they have none of their own.</summary>
    public string name => player.user.name != "" ? player.user.name : Localization.Get(HeroesManager.GetInfo(player.user.hero.clientId)!.GetTitle());

    /// <summary>Whether the player is at this machine.</summary>
    public bool isLocal => IsLocal(player);

    /// <summary>Returns the players of a match, with allies side by side. Players without a seat or with an unknown hero are left out.</summary>
    public static Contender[] FindAll(MapHeader map, Matching.Result match)
    {
        var people = Array.FindAll(match.connectedPlayers, IsLocal);
        var isTeamMatch = match.mode == Mode.COOP;
        return [.. match.connectedPlayers.OrderBy(player => isTeamMatch ? player.info.team : default)
            .Select(player => new Contender(map.GetPlayerByColor(player.info.color), player, FindRelation(player)))
            .Where(contender => contender.seat.player != null && HeroesManager.GetInfo(contender.player.user.hero.clientId) != null)];

        Func<string>? FindRelation(Matching.PlayerConnectionInfo player)
        {
            if (IsLocal(player)) return () => LocalPlayers.GetName(player.user.id, isAlone: people.Length == 1);
            var isAlly = isTeamMatch && people.Length > 0 && Array.TrueForAll(people, person => person.info.team == player.info.team);
            return isAlly ? () => Localization.Get("Match|Ally") : null;
        }
    }

    private static bool IsLocal(Matching.PlayerConnectionInfo player) => !player.isBot && LocalPlayerIds.IsLocal(player.user.id);
}
