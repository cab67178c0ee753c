using Stage.Texts;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace VL2.Database;

/// <summary>
/// Finds bot friends, the computer players with their own names and heroes. Also translates the names of all computer players, because servers don't
/// know the player's language.
/// </summary>
public static class BotFriends
{
    /// <returns>Null for human players, and for computer players who only fill a seat.</returns>
    public static BotFriendInfo? Find(long userId) => DatabaseManager.GetFilteredFirst<BotFriendInfo>(info => info.userId == userId);

    /// <summary>The special rules that human players get because of the bot friends in a match.</summary>
    public static IEnumerable<CustomRulesInfo> FindRules(Matching.Result match) => BattleSetup.FindRulesByNeighbours(match, Find);

    /// <param name="name">The name that a server uses for a player. Names of human players stay as they are.</param>
    public static string Translate(long userId, string name)
    {
        if (userId >= 0) return name;
        if (Find(userId) is { } known) return Localization.Get(known.nameLocalized);
        return Localization.Has($"Rival|{name}") ? Localization.Get($"Rival|{name}") : name;
    }

    public static void Translate(Matching.Result match)
    {
        foreach (var player in match.connectedPlayers)
            if (player.isBot) player.user.name = Translate(player.user.id, player.user.name);
    }
}
