using System.Collections;
using VL2.Accounts;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Story;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches.Replays;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Keeps what comes of matches. Those on this machine have no server that would do it.</summary>
public sealed class MatchesManager : BaseManager<MatchesManager>
{
    private const string VictoriesKey = "Matches.Victories";

    private Matching.Result? seated;

    /// <summary>Who would be the person's partner in a match of teams: whether it is one can still be chosen.</summary>
    private PlayerInfo? neighbour;

    /// <summary>How many matches the people here have won. Against each other they win nothing.</summary>
    public int victories => (int)memory.Get(VictoriesKey);

    /// <summary>What the person here has won on which map.</summary>
    public WonMaps wonMaps { get; set; } = new(memory);

    /// <summary>
    /// The side that the person here leads, in the match that they see or saw last; none in matches of others. In which colours
    /// they see all sides depends on it.
    /// </summary>
    public PlayerInfo? side { get; private set; }

    /// <summary>The side that fights beside them, if it is a match of teams.</summary>
    public PlayerInfo? ally => seated?.mode == Mode.COOP ? neighbour : null;

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        OldVictories.TakeOver(memory, wonMaps);
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>Seats everybody for a match on this machine that the person here will see.</summary>
    /// <inheritdoc cref="MatchMaker.Seat"/>
    public Matching.Result Seat(MapHeader map, long seed, Matching.Parameters parameters, Matching.UserInfo? person, int? seat = null)
    {
        var match = MatchMaker.Seat(map, seed, parameters, person, seat);
        SeeFromSeat(map, match);
        return match;
    }

    /// <summary>From now on the person sees all sides as who played, or will play, in this match.</summary>
    public void SeeFromSeat(MapHeader map, Matching.Result match)
    {
        seated = match;
        var own = map.players!.ElementAtOrDefault(Array.FindIndex(seated.connectedPlayers, player => player is { isBot: false, user.messageChannelIdx: 0 } && PeopleHere.IsHere(player.user.id)));
        side = own.player;
        neighbour = map.players!.FirstOrDefault(other => other.player != side && other.team == own.team).player;
    }

    /// <summary>Takes down a match that has ended or was left. One that a server has led is kept there.</summary>
    public (PlayedMatch match, Victory? victory) EndGame(Battle battle, ArmyChronicle armies)
    {
        var match = LocalMatch.Describe(battle, armies);
        var isVictory = match.outcome == LocalStatus.Victory && Array.TrueForAll(battle.players.localPlayers, player => player.values.winner);
        if (battle.setup.matchingParameters.real)
        {
            if (isVictory) CountVictory();
            return (match, null);
        }
        ReplaysManager.instance.SaveReplay(match, battle);
        if (!isVictory || !battle.setup.isCampaign) return (match, isVictory ? Count(battle, match) : null);
        CountVictory();
        return (match, null); // its stars tell more
    }

    /// <summary>A match of a server has changed what the player has, and where they and others stand.</summary>
    public static void RefreshProfile(Action? callback = null)
    {
        foreach (var board in new Call[] { Calls.Leagues.GetHeroBoard, Calls.Leagues.GetLeagueBoard }) NetworkManager.instance.connector.InvalidateCache(board);
        SocialUtils.player.Refresh(ProfileRequestMask.Full, callback);
    }

    private Victory Count(Battle battle, PlayedMatch match)
    {
        var victory = wonMaps.Add(match.mapId, battle.setup.matchingParameters.aiComplexity, (int)match.GetSeconds());
        CountVictory();
        return victory;
    }

    private void CountVictory() => memory.Set(VictoriesKey, victories + 1);
}
