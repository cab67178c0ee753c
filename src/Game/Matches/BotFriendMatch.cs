using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>
/// A match against a computer player from the friends list. It starts at once on a random map, and the opponent uses their own hero and cards.
/// </summary>
public static class BotFriendMatch
{
    /// <summary>Whether the match was started with <see cref="Begin"/>.</summary>
    public static bool Is(Matching.Parameters? parameters) => parameters?.aiBots != null;

    public static void Begin(Pictures pictures, BotProfile botFriend)
    {
        var maps = FreePlayMaps.open.Where(map => map.players!.Length == 2).ToArray();
        var map = maps[GlobalRandom.Range(0, maps.Length)];
        var parameters = new OfflineMatchDeck(HeroesManager.instance.chosen).ToParameters(map);
        parameters.aiBots = [botFriend.info];
        parameters.aiComplexity = botFriend.info.aiComplexity;
        parameters.withoutGameplayTimeout = false; // the countdown gives the player time to read the opponent's special rules
        var match = LocalPlayerSeat.Take(map, GlobalRandom.Range(1, int.MaxValue), parameters, new() { id = LocalPlayerIds.UserId });
        var opponent = Array.Find(match.connectedPlayers, player => player.isBot)!.user;
        opponent.id = botFriend.serverUserId;
        opponent.name = botFriend.userName;
        opponent.leagueId = SocialUtils.player.leagueIndex; // some opponents have special rules that depend on the player's league
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, parameters, match));
    }
}
