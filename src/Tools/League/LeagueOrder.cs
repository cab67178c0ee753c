using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.AI;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace Tools.League;

/// <summary>What the league is to play.</summary>
internal sealed record LeagueOrder
{
    /// <summary>How many standard deviations from the usual can come by chance.</summary>
    public const double Luck = 2;

    private static readonly AIComplexity[] strengths = [AIComplexity.Easy, AIComplexity.Normal, AIComplexity.Hard, AIComplexity.Expert];

    public required IReadOnlyList<MapHeader> maps { get; init; }

    public MapHeader[] mapsForTwo => [.. maps.Where(map => map.players is [_, _])];
    public IReadOnlyList<HeroInfo> allHeroes { get; } = HeroesManager.GetItems();

    /// <summary>Matches of each pairing on each map.</summary>
    public int seeds { get; init; } = 40;

    /// <summary>Matches between equals on each map.</summary>
    public int equals { get; init; } = 400;

    /// <summary>How often any two heroes meet at the same places of the same map; 0 to let strengths meet instead.</summary>
    public int heroes { get; init; }

    /// <summary>Matches of each card against all others for its slot; 0 to let strengths meet instead.</summary>
    public int cards { get; init; }

    /// <summary>Matches of each hero with each thing that can grow; 0 to let strengths meet instead.</summary>
    public int grown { get; init; }

    /// <summary>The cards and talents, or the things that grow, to measure; empty for all.</summary>
    public string[] only { get; init; } = [];

    /// <summary>Matches of two against two on each map; 0 to let everyone fight for themselves.</summary>
    public int teams { get; init; }

    /// <summary>Matches of two opponents whom <see cref="only"/> names; 0 to let strengths meet instead.</summary>
    public int duels { get; init; }

    /// <summary>Matches by each set of special rules that events have; 0 to play by the usual ones.</summary>
    public int special { get; init; }
    public int cores { get; init; } = Environment.ProcessorCount;

    /// <summary>How computer players think; none: as each map says.</summary>
    public Algorithm? bots { get; init; }

    public bool IsMeasured(string name) => only.Length == 0 || only.Contains(name);

    public LeagueResult[] Play(MapHeader map)
    {
        var matches = Pairing.all.SelectMany(pairing => Enumerable.Range(0, seeds).Select(match => Pair(map, pairing, match)))
            .Concat(Enumerable.Range(0, equals).Select(match => MakeEqual(map, match))).ToList();
        return RunAll(matches, match => match.Play());
    }

    /// <summary>The times of all thoughts in a match of each strength on each map, in order.</summary>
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

    /// <param name="complexity">The difficulty: at a higher one free buildings are held by more.</param>
    /// <param name="players">A computer player for each place of the map.</param>
    public LeagueMatch Make(MapHeader map, int match, AIComplexity complexity, AIComplexityInfo[] players)
        => new(map, GetSeed(match), complexity, players, null) { heroes = [.. players.Select(_ => ChooseHero(match / 2))] };

    private LeagueMatch Make(MapHeader map, int match, AIComplexity complexity, AIComplexity?[] seats, Pairing? pairing)
        => new(map, GetSeed(match), complexity, [.. seats.Select(strength => FindPlayer(map, strength))], pairing)
        {
            heroes = [.. seats.Select(_ => ChooseHero(match))],
        };

    /// <summary>
    /// One hero for all places, or a strong one would make its place look better. Each has its turn; the order shifts from round to
    /// round, so that it meets all strengths and ways to seat them.
    /// </summary>
    private Matching.HeroChoice ChooseHero(int match) => new() { clientId = allHeroes[(match + match / allHeroes.Count) % allHeroes.Count].clientId };

    /// <summary>Small neighbouring seeds begin too much alike: some opponents would think first more often than others.</summary>
    public static long GetSeed(int match) => (match + 1) * 2654435761 % int.MaxValue;

    public AIComplexityInfo? FindPlayer(MapHeader map, AIComplexity? strength)
    {
        if (strength == null) return null;
        var algorithm = bots ?? map.aiAlgorithm;
        return DatabaseManager.GetFilteredFirst<AIComplexityInfo>(info => info.GetAlgorithm() == algorithm && info.complexity == strength)
            ?? throw new UsageException($"There are no numbers for {algorithm} at the difficulty {strength}");
    }
}
