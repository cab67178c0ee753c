using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.AI;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace Tools.League;

/// <summary>The settings of the league command.</summary>
internal sealed record LeagueOptions
{
    /// <summary>A result that misses its limit by at most this many standard deviations counts as chance.</summary>
    public const double MaxDeviations = 2;

    private static readonly AIComplexity[] strengths = [AIComplexity.Easy, AIComplexity.Normal, AIComplexity.Hard, AIComplexity.Expert];

    public required IReadOnlyList<MapHeader> maps { get; init; }

    public MapHeader[] mapsForTwo => [.. maps.Where(map => map.players is [_, _])];
    public IReadOnlyList<HeroInfo> allHeroes { get; } = HeroesManager.GetItems();

    /// <summary>Matches of each pairing on each map.</summary>
    public int seeds { get; init; } = 40;

    /// <summary>Matches between equals on each map.</summary>
    public int equals { get; init; } = 400;

    /// <summary>How often the same two heroes meet on each map at the same places.</summary>
    public int heroes { get; init; }

    /// <summary>The least number of matches to play with each measured card or talent.</summary>
    public int cards { get; init; }

    /// <summary>Matches of each hero with each advantage.</summary>
    public int grown { get; init; }

    /// <summary>The names of what to measure, such as cards; empty for the usual selection.</summary>
    public string[] only { get; init; } = [];

    /// <summary>Matches between two teams on each map, or on all maps together if <see cref="only"/> names two opponents.</summary>
    public int teams { get; init; }

    /// <summary>Matches between the two opponents named by <see cref="only"/>.</summary>
    public int duels { get; init; }

    /// <summary>Matches with each set of special rules.</summary>
    public int special { get; init; }
    public int cores { get; init; } = Environment.ProcessorCount;

    /// <summary>The algorithm of the computer players; null for each map's own.</summary>
    public Algorithm? bots { get; init; }

    public bool IsMeasured(string name) => only.Length == 0 || only.Contains(name);

    public LeagueMatchResult[] Play(MapHeader map)
    {
        var matches = Pairing.all.SelectMany(pairing => Enumerable.Range(0, seeds).Select(match => Pair(map, pairing, match)))
            .Concat(Enumerable.Range(0, equals).Select(match => MakeEqual(map, match))).ToList();
        return RunAll(matches, match => match.Play());
    }

    /// <summary>The milliseconds that each decision took in one match per strength and map, in ascending order.</summary>
    public double[] MeasureThoughts()
    {
        var matches = maps.SelectMany(map => strengths.Select((_, match) => MakeEqual(map, match))).ToList();
        return [.. RunAll(matches, match => match.MeasureThoughts().ToList()).SelectMany(times => times).Order()];
    }

    public T[] RunAll<T>(List<LeagueMatch> matches, Func<LeagueMatch, T> run)
    {
        var results = new T[matches.Count];
        Parallel.For(0, matches.Count, new() { MaxDegreeOfParallelism = cores }, i => results[i] = run(matches[i]));
        return results;
    }

    private LeagueMatch Pair(MapHeader map, Pairing pairing, int match)
        => Make(map, match, pairing.first ?? pairing.second, [.. pairing.Seat(map.players!, match)], pairing);

    public LeagueMatch MakeEqual(MapHeader map, int match)
    {
        var strength = strengths[match % strengths.Length];
        return Make(map, match, strength, [.. map.players!.Select(_ => (AIComplexity?)strength)], null);
    }

    /// <param name="complexity">The difficulty of the match, which determines how strongly neutral buildings are defended.</param>
    /// <param name="players">A computer player for each place of the map.</param>
    public LeagueMatch Make(MapHeader map, int match, AIComplexity complexity, AIComplexityInfo[] players)
        => new(map, GetSeed(match), complexity, players, null) { heroes = [.. players.Select(_ => ChooseHero(match / 2))] };

    private LeagueMatch Make(MapHeader map, int match, AIComplexity complexity, AIComplexity?[] seats, Pairing? pairing)
        => new(map, GetSeed(match), complexity, [.. seats.Select(strength => FindPlayer(map, strength))], pairing)
        {
            heroes = [.. seats.Select(_ => ChooseHero(match))],
        };

    /// <summary>
    /// Chooses the hero with which all players of a match play, so that none has an advantage. Each time all heroes have had their turn, their order
    /// shifts by one, so that no hero always plays with the same strength or seating.
    /// </summary>
    private Matching.HeroChoice ChooseHero(int match) => new() { clientId = allHeroes[(match + match / allHeroes.Count) % allHeroes.Count].clientId };

    /// <summary>Spreads the seeds, because the first random numbers of successive small seeds follow a pattern.</summary>
    public static long GetSeed(int match) => (match + 1) * 2654435761 % int.MaxValue;

    public AIComplexityInfo? FindPlayer(MapHeader map, AIComplexity? strength)
    {
        if (strength == null) return null;
        var algorithm = bots ?? map.aiAlgorithm;
        return DatabaseManager.GetFilteredFirst<AIComplexityInfo>(info => info.GetAlgorithm() == algorithm && info.complexity == strength)
            ?? throw new UsageException($"There is no computer player {algorithm} for the difficulty {strength}");
    }
}
