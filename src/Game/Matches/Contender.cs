using Stage.Texts;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>One of those who are about to meet.</summary>
/// <param name="relation">What they are to the people at this machine, such as "You" or "Ally"; none for an opponent.</param>
public sealed record Contender(PlayerData seat, Matching.PlayerConnectionInfo player, string? relation)
{
    /// <summary>Computer players on this machine have only the names of their heroes.</summary>
    public string name => player.user.name != "" ? player.user.name : Localization.Get(HeroesManager.GetInfo(player.user.hero.clientId)!.GetTitle());

    /// <summary>Plays at this machine.</summary>
    public bool isHere => IsHere(player);

    /// <summary>In the order of the seats, but partners beside each other.</summary>
    public static Contender[] FindAll(MapHeader map, Matching.Result match)
    {
        var people = Array.FindAll(match.connectedPlayers, IsHere);
        var isTeamMatch = match.mode == Mode.COOP;
        return [.. match.connectedPlayers.OrderBy(player => isTeamMatch ? player.info.team : default)
            .Select(player => new Contender(map.GetPlayerByColor(player.info.color), player, FindRelation(player)))];

        string? FindRelation(Matching.PlayerConnectionInfo player)
        {
            if (IsHere(player)) return Sofa.GetName(player.user.id, isAlone: people.Length == 1);
            var isAlly = isTeamMatch && people.Length > 0 && Array.TrueForAll(people, person => person.info.team == player.info.team);
            return isAlly ? Localization.Get("Match|Ally") : null;
        }
    }

    private static bool IsHere(Matching.PlayerConnectionInfo player) => !player.isBot && PeopleHere.IsHere(player.user.id);
}
