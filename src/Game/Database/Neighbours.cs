using Stage.Texts;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace VL2.Database;

/// <summary>
/// The computer players whom everybody knows, and what these and all others are called in the player's language. No server knows that.
/// </summary>
public static class Neighbours
{
    /// <returns>Null for people, and for computer players who only fill a seat.</returns>
    public static BotFriendInfo? Find(long userId) => DatabaseManager.GetFilteredFirst<BotFriendInfo>(info => info.userId == userId);

    /// <summary>The rules that are different for people because of those whom they meet in a match.</summary>
    public static IEnumerable<CustomRulesInfo> FindRules(Matching.Result match) => BattleSetup.FindRulesByNeighbours(match, Find);

    /// <param name="name">The name by which a server calls somebody. That of people stays as it is.</param>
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
