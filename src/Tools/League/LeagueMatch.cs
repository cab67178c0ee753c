using System.Diagnostics;
using Server.Battles.Matchmaking;
using Server.Economy;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using AI = VL2.Gameplay.Modules.AI;

namespace Tools.League;

/// <summary>A match without human players. It has the same result each time it is played.</summary>
/// <param name="complexity">The difficulty of the match, which determines how strongly neutral buildings are defended.</param>
/// <param name="players">A computer player for each place of the map, or null for a simulated beginner.</param>
/// <param name="pairing">The two strengths that the match compares; null if it compares something else.</param>
internal sealed record LeagueMatch(MapHeader map, long seed, AIComplexity complexity, AIComplexityInfo?[] players, Pairing? pairing)
{
    /// <summary>In milliseconds. Shorter times are ignored, because in most frames computer players only wait for their next decision.</summary>
    private const double ShortestThought = 0.005;
    private const int Repetitions = 5;

    /// <summary>The hero at each place; null for the default heroes.</summary>
    public Matching.HeroChoice[]? heroes { get; init; }

    /// <summary>An advantage of the player at one place.</summary>
    public (int place, Action<Matching.UserInfo> give)? growth { get; init; }

    /// <summary>The rules by which the server balances matches between players; null to play without them.</summary>
    public Heroes.StrengthBalancing? balancingRules { get; init; }

    public Mode mode { get; init; } = Mode.FFA;

    /// <summary>The index of the skill slot whose uses are counted.</summary>
    public int countedSlot { get; init; }

    /// <summary>The client ids of special rules that apply to all players.</summary>
    public int[]? specialRules { get; init; }

    public LeagueMatchResult Play() => Describe(PlayToTheEnd());

    public Battle PlayToTheEnd() => PlayToTheEnd(battle => new AI.Module(battle));

    public LeagueMatchResult Describe(Battle battle)
    {
        var places = Enumerable.Range(0, players.Length);
        return new(this, [.. places.Where(place => battle.players.players[place].values.winner)], battle.time.GetBattleTime())
        {
            casts = [.. places.Select(place => (int)battle.players.players[place].stats.Get(PlayerStatistic.Key.SkillSlot1 + (byte)countedSlot))],
        };
    }

    /// <summary>
    /// How many milliseconds each decision takes. The same match is played several times and the shortest time of each decision counts, so that other
    /// programs on the machine affect it less.
    /// </summary>
    public IEnumerable<double> MeasureThoughts() => Enumerable.Range(0, Repetitions)
        .Select(_ => PlayToTheEnd(battle => new TimedOpponents(battle)).GetModule<TimedOpponents>()!.times)
        .Aggregate((shortest, times) => [.. shortest.Zip(times, double.Min)])
        .Where(time => time >= ShortestThought);

    /// <param name="createOpponents">Creates the module that controls the computer players.</param>
    public Battle PlayToTheEnd(Func<Battle, AI.Module> createOpponents) => MatchRun.PlayBots(WriteScript(), (slot, battle) => slot switch
    {
        ModuleSlot.AI => createOpponents(battle),
        ModuleSlot.Input when players.Contains(null) => new UpgradingAttacker(battle),
        _ => null,
    }).battle;

    private ReplayData WriteScript()
    {
        var replay = MatchRun.Prepare(map);
        replay = replay with { startParameters = replay.startParameters with { specialRules = specialRules } };
        replay.matchingParameters.aiComplexity = complexity;
        replay.matchingResult.roomId = seed;
        replay.matchingResult.mode = mode;
        foreach (var (place, seat) in replay.matchingResult.connectedPlayers.Index())
        {
            seat.isBot = players[place] != null;
            seat.botConfigId = (int)(players[place]?.id ?? 0);
            if (heroes != null) seat.user.hero = heroes[place];
            if (growth?.place == place) growth.Value.give(seat.user);
        }
        if (balancingRules != null) Balance(replay.matchingResult.connectedPlayers, balancingRules);
        return replay;
    }

    private static void Balance(Matching.PlayerConnectionInfo[] seats, Heroes.StrengthBalancing rules)
    {
        foreach (var (seat, user) in seats.Zip(new StrengthBalancer([.. seats.Select(seat => seat.user)], rules).all)) seat.user = user;
    }
}

/// <param name="winners">The places of the winners; empty if nobody has won.</param>
/// <param name="seconds">The length of the match in game time.</param>
internal sealed record LeagueMatchResult(LeagueMatch match, int[] winners, float seconds)
{
    /// <summary>How often the skill in the counted slot was used, for each place.</summary>
    public required int[] casts { get; init; }

    public bool isUndecided => winners.Length == 0;
    public float minutes => seconds / 60;

    public double partWonByFirst => GetWinShare(place => match.players[place]?.complexity == match.pairing?.first);

    public double GetWinShare(Func<int, bool> isMeant) => winners.Count(isMeant) / double.Max(1, winners.Length);

    /// <summary>The score of one of two players, from 0 to 1. An undecided match counts half for both.</summary>
    public double GetScore(int place) => isUndecided ? 0.5 : GetWinShare(winner => winner == place);

    /// <summary>The result from both players' points of view.</summary>
    public IEnumerable<Side<T>> ListSides<T>(T first, T second)
    {
        var score = GetScore(place: 0);
        return [new(first, second, score, casts[0]), new(second, first, 1 - score, casts[1])];
    }
}

/// <summary>One of the two players of a match, with the result.</summary>
/// <param name="own">What is measured with this player, such as a card.</param>
/// <param name="other">What is measured with the opponent.</param>
/// <param name="casts">How often this player has used the skill in the counted slot.</param>
internal sealed record Side<T>(T own, T other, double score, int casts);

/// <summary>Computer players whose decisions are timed.</summary>
internal sealed class TimedOpponents(Battle battle) : AI.Module(battle)
{
    /// <summary>The milliseconds that each computer player took in each frame.</summary>
    public List<double> times { get; } = [];

    protected override void Update(AI.AIBase bot, float deltaTime)
    {
        var start = Stopwatch.GetTimestamp();
        base.Update(bot, deltaTime);
        times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }
}
