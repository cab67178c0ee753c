using KX.Content;
using VL2.Database;
using VL2.Events;
using VL2.Events.Battles;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Creates requests to the match server.</summary>
public static class MatchRequests
{
    /// <summary>Creates a request for a match of this type with the player's hero.</summary>
    public static Matching.Parameters PrepareMatching(BattleType type = BattleType.Rating)
    {
        var rules = BattleTypeRules.Of(type);
        return new()
        {
            real = true,
            matcher = (int)type,
            mode = rules.mode,
            winMode = rules.winMode,
            playersCount = rules.playersCount,
            heroClientId = HeroesManager.instance.leader.clientId,
            exact = RulesHash.Current,
        };
    }

    /// <summary>Creates a request for another match like this one, with the same players if they also want it.</summary>
    public static Matching.Parameters PrepareAgain(Matching.Result match)
    {
        var request = PrepareMatching((BattleType)match.matcher);
        request.again = true;
        request.conditions = match.conditions;
        request.ChooseHero();
        var own = Array.Find(match.connectedPlayers, player => player.user.id == SocialUtils.player.serverUserId);
        request.boosters = [.. (own?.user.hero.boosters ?? []).Select(card => card.clientId)];
        return request;
    }

    /// <summary>Creates a request for the battle of an event.</summary>
    /// <param name="boosters">The ids of the boosters for this battle.</param>
    public static Matching.Parameters PrepareChallenge(int number, params int[] boosters)
    {
        var request = PrepareMatching(BattleType.Challenge);
        request.conditions = number;
        request.boosters = boosters;
        request.ChooseHero();
        return request;
    }

    /// <summary>Creates a request for a hero's next battle in the trials of an event.</summary>
    public static Matching.Parameters PrepareTrial(int number, int heroId)
    {
        var request = PrepareChallenge(number);
        request.heroClientId = heroId;
        return request;
    }

    /// <summary>Creates a request for a match in a team with a friend, who sends the same request.</summary>
    /// <param name="again">Whether the two players first look for the opponents of their last match.</param>
    public static Matching.Parameters PrepareWith(long friend, bool again = false)
    {
        var request = PrepareMatching(BattleType.Unranked2x2);
        request.group = ChatRoomName.OfPair(SocialUtils.player.serverUserId, friend);
        request.again = again;
        return request;
    }

    /// <summary>Returns the title of the requested event or match type; empty for rated matches.</summary>
    public static LocalizationKey FindKind(this Matching.Parameters request) => (BattleType)request.matcher switch
    {
        BattleType.Rating => default,
        BattleType.Challenge => EventBattle.FindShown(request.conditions)?.title ?? CurrentEvent.Find(request.conditions)?.title ?? default,
        var type => BattleModesManager.GetInfo(type)?.GetTitle() ?? default,
    };

    /// <summary>For an event, chooses a hero whom the event allows.</summary>
    private static void ChooseHero(this Matching.Parameters request)
    {
        if (request.conditions != 0 && CurrentEvent.Find(request.conditions) is { } current)
            request.heroClientId = new EventHeroes(current).leader.clientId;
    }
}
