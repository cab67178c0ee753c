using System.Diagnostics;
using Server.Battles.Meeting;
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

/// <summary>One match. It ends in the same way whenever it is played.</summary>
/// <param name="complexity">The difficulty: at a higher one free buildings are held by more.</param>
/// <param name="players">For each place of the map a computer player, or none for a beginner.</param>
/// <param name="pairing">The two strengths that meet; none among equals.</param>
internal sealed record LeagueMatch(MapHeader map, long seed, AIComplexity complexity, AIComplexityInfo?[] players, Pairing? pairing)
{
    /// <summary>Milliseconds. What takes less is no thought: in most frames computer players only wait until it is time to think again.</summary>
    private const double ShortestThought = 0.005;
    private const int Repetitions = 5;

    /// <summary>The hero at each place, if it isn't the map's.</summary>
    public Matching.HeroChoice[]? heroes { get; init; }

    /// <summary>What somebody at one of the places has, and the others don't.</summary>
    public (int place, Action<Matching.UserInfo> give)? growth { get; init; }

    /// <summary>The rules by which the server evens out what people have reached, where they meet each other.</summary>
    public Heroes.Strength? evened { get; init; }

    public Mode mode { get; init; } = Mode.FFA;

    /// <summary>The slot whose casts are counted.</summary>
    public int countedSlot { get; init; }

    /// <summary>The numbers of the special rules by which everybody plays.</summary>
    public int[]? specialRules { get; init; }

    public LeagueResult Play() => Describe(PlayToTheEnd());

    public Battle PlayToTheEnd() => PlayToTheEnd(battle => new AI.Module(battle));

    public LeagueResult Describe(Battle battle)
    {
        var places = Enumerable.Range(0, players.Length);
        return new(this, [.. places.Where(place => battle.players.players[place].values.winner)], battle.time.GetBattleTime())
        {
            casts = [.. places.Select(place => (int)battle.players.players[place].stats.Get(PlayerStatistic.Key.SkillSlot1 + (byte)countedSlot))],
        };
    }

    /// <summary>
    /// How many milliseconds each thought takes. Whatever else the machine does meanwhile would count for a thought, too. So the match
    /// is played several times, which disturbs others each time, and the shortest time counts.
    /// </summary>
    public IEnumerable<double> MeasureThoughts() => Enumerable.Range(0, Repetitions)
        .Select(_ => PlayToTheEnd(battle => new TimedOpponents(battle)).GetModule<TimedOpponents>()!.times)
        .Aggregate((shortest, times) => [.. shortest.Zip(times, double.Min)])
        .Where(time => time >= ShortestThought);

    /// <param name="createOpponents">Makes all who think, or somebody who watches them.</param>
    public Battle PlayToTheEnd(Func<Battle, AI.Module> createOpponents) => MatchRun.PlayBots(WriteScript(), (slot, battle) => slot switch
    {
        ModuleSlot.AI => createOpponents(battle),
        ModuleSlot.Input when players.Contains(null) => new Beginner(battle),
        _ => null,
    }).battle;

    private MatchScript WriteScript()
    {
        var script = MatchRun.Prepare(map);
        script = script with { startParameters = script.startParameters with { specialRules = specialRules } };
        script.matchingParameters.aiComplexity = complexity;
        script.matchingResult.roomId = seed;
        script.matchingResult.mode = mode;
        foreach (var (place, seat) in script.matchingResult.connectedPlayers.Index())
        {
            seat.isBot = players[place] != null;
            seat.botConfigId = (int)(players[place]?.id ?? 0);
            if (heroes != null) seat.user.hero = heroes[place];
            if (growth?.place == place) growth.Value.give(seat.user);
        }
        if (evened != null) Even(script.matchingResult.connectedPlayers, evened);
        return script;
    }

    private static void Even(Matching.PlayerConnectionInfo[] seats, Heroes.Strength rules)
    {
        foreach (var (seat, user) in seats.Zip(new EvenSeats([.. seats.Select(seat => seat.user)], rules).all)) seat.user = user;
    }
}

/// <param name="winners">The places of those who have won. When time runs out, several can share a victory, or nobody wins.</param>
/// <param name="seconds">How long the match takes those who play it.</param>
internal sealed record LeagueResult(LeagueMatch match, int[] winners, float seconds)
{
    /// <summary>For each place, how often the skill of the counted slot was cast.</summary>
    public required int[] casts { get; init; }

    public bool isUndecided => winners.Length == 0;
    public float minutes => seconds / 60;

    public double partWonByFirst => GetPartWon(place => match.players[place]?.complexity == match.pairing?.first);

    public double GetPartWon(Func<int, bool> isMeant) => winners.Count(isMeant) / double.Max(1, winners.Length);

    /// <summary>What the match counts for one of two players. A match that nobody wins counts for both by half.</summary>
    public double GetScore(int place) => isUndecided ? 0.5 : GetPartWon(winner => winner == place);

    /// <summary>Both sides of a match between two.</summary>
    public IEnumerable<Side<T>> ListSides<T>(T first, T second)
    {
        var score = GetScore(place: 0);
        return [new(first, second, score, casts[0]), new(second, first, 1 - score, casts[1])];
    }
}

/// <summary>One of the two players of a match, and what became of them there.</summary>
/// <param name="own">What this player was there to measure, such as a card.</param>
/// <param name="other">The same of the opponent.</param>
/// <param name="casts">How often they have cast the skill of the counted slot.</param>
internal sealed record Side<T>(T own, T other, double score, int casts);

/// <summary>Computer players with a stopwatch beside them.</summary>
internal sealed class TimedOpponents(Battle battle) : AI.Module(battle)
{
    /// <summary>How many milliseconds each computer player has taken in each frame.</summary>
    public List<double> times { get; } = [];

    protected override void Update(AI.AIBase bot, float deltaTime)
    {
        var start = Stopwatch.GetTimestamp();
        base.Update(bot, deltaTime);
        times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }
}
