using System.Collections;
using KX.Engine;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.MapEditor;
using VL2.Matches.Replays;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Counts the player's victories, and saves the replays of local matches.</summary>
public sealed class FinishedMatches : BaseManager<FinishedMatches>
{
    private const string VictoriesKey = "Matches.Victories";

    /// <summary>How many matches the player has won. Lessons and online matches among friends don't count.</summary>
    public int victories => (int)memory.Get(VictoriesKey);

    public MapVictories mapVictories { get; set; } = new(memory);

    private static BinDataRaw memory => SocialUtils.player.binDataRaw;

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        VictoryMigration.Migrate(memory, mapVictories);
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>Counts a victory, and saves the replay of a local match. The server saves the replays of online matches.</summary>
    public (PlayedMatch match, Victory? victory) EndGame(Battle battle, ArmyHistory armies)
    {
        var match = LocalMatchSummary.Describe(battle, armies);
        BattleAnalytics.Report(match, battle.session.isAbortedForAll ? LocalStatus.None : match.outcome);
        if (battle.mapHeader.isOnlyLesson) return (match, null);
        var isVictory = match.outcome == LocalStatus.Victory && Array.TrueForAll(battle.players.localPlayers, player => player.values.winner);
        if (battle.setup.matchingParameters.real)
        {
            if (isVictory && !battle.setup.matchingResult.isAmongFriends) CountVictory();
            ReplaysManager.instance.SaveMap(battle);
            return (match, null);
        }
        ReplaysManager.instance.SaveReplay(match, battle);
        if (!isVictory) return (match, null);
        if (!battle.setup.isCampaign) return (match, Count(battle, match));
        CountVictory();
        return (match, null); // the campaign shows its own medals
    }

    public override void OnCreate() => Application.FileDropped += DroppedMapImport.Take;

    protected override void OnDestroy() => Application.FileDropped -= DroppedMapImport.Take;

    /// <summary>Reloads the profile, and deletes the cached leaderboards, since a match may have changed both.</summary>
    public static void RefreshProfile()
    {
        foreach (var board in new Call[] { Calls.Leagues.GetHeroBoard, Calls.Leagues.GetLeagueBoard })
            NetworkManager.instance.connector.InvalidateCache(board);
        SocialUtils.player.Refresh(ProfileRequestMask.Full);
    }

    private Victory Count(Battle battle, PlayedMatch match)
    {
        var (strength, seconds) = (battle.setup.matchingParameters.aiComplexity, (int)match.GetSeconds());
        // generated maps aren't kept in the list of maps, so their best times would only fill the profile
        var victory = BackgroundMapGenerator.IsNew(battle.mapHeader) ? new(strength, seconds) : mapVictories.Add(match.mapId, strength, seconds);
        CountVictory();
        return victory;
    }

    private void CountVictory() => memory.Set(VictoriesKey, victories + 1);
}
