namespace Tools.League;

/// <summary>Prints the results for each map, and the targets that were missed.</summary>
internal sealed class LeagueResultTable
{
    private const double LargestShare = 1.2;

    /// <summary>The most milliseconds that a computer player's decision may take.</summary>
    private const double LongestThought = 2;

    private readonly List<LeagueMatchResult> all = [];
    private readonly List<string> missed = [];

    public void Begin()
    {
        Console.WriteLine("How often the first of two difficulties wins against the second, and how often each place on the map wins between equal players (1 is fair)\n");
        Print("Map", Pairing.all.Select(pairing => pairing.name), "Undecided", "Minutes", "Places");
    }

    public void Add(string map, IReadOnlyList<LeagueMatchResult> results)
    {
        all.AddRange(results);
        var shares = GetShares(results);
        PrintResults(map, results, string.Join(' ', shares.Select(share => share.ToString("0.00"))));
        foreach (var pairing in Pairing.all)
            if (pairing.first != null && GetWinShare(results, pairing) < 0.5)
                missed.Add($"{pairing.name} on {map}: {GetWinShare(results, pairing):P0} instead of 50 % or more");
        for (var place = 0; place < shares.Length; place++)
            if (shares[place] > LargestShare)
                missed.Add($"Place {place + 1} of {map} wins {shares[place]:0.00} times its fair share instead of {LargestShare} at most");
    }

    public void AddTotal()
    {
        PrintResults("All", all, "");
        foreach (var pairing in Pairing.all)
        {
            var part = GetWinShare(all, pairing);
            if (part < pairing.least || part > pairing.most)
                missed.Add($"{pairing.name}: {part:P0} instead of {pairing.least:P0} to {pairing.most:P0}");
        }
    }

    /// <returns>Whether all targets were reached.</returns>
    public bool End()
    {
        Console.WriteLine(missed.Count == 0 ? "\nAll targets are reached" : $"\nMissed targets:\n  {string.Join("\n  ", missed)}");
        return missed.Count == 0;
    }

    /// <param name="times">The duration of each decision in milliseconds, in ascending order.</param>
    public void AddThoughts(double[] times)
    {
        if (times.Length == 0) return;
        var usual = times[(int)(times.Length * 0.999)];
        Console.WriteLine($"\nA decision of a computer player takes {times.Average():0.000} ms on average, less than {usual:0.00} ms in 99.9 % of all cases, and {times[^1]:0.00} ms at most");
        if (times[^1] > LongestThought) missed.Add($"A decision of a computer player takes {times[^1]:0.00} ms instead of {LongestThought} at most");
    }

    private static void PrintResults(string name, IReadOnlyList<LeagueMatchResult> results, string shares)
    {
        var undecided = results.Count(result => result.isUndecided);
        var minutes = results.Select(result => result.minutes).DefaultIfEmpty().Average();
        Print(name, Pairing.all.Select(pairing => GetWinShare(results, pairing) is >= 0 and var part ? $"{part:P0}" : "-"), $"{undecided}",
            $"{minutes:0.0}", shares);
    }

    private static void Print(string name, IEnumerable<string> parts, string undecided, string minutes, string shares)
        => Console.WriteLine($"{name,-14}{string.Concat(parts.Select(part => $"{part,16}"))}{undecided,11}{minutes,9}  {shares}");

    private static double GetWinShare(IEnumerable<LeagueMatchResult> results, Pairing pairing)
        => results.Where(result => result.match.pairing == pairing).Select(result => result.partWonByFirst).DefaultIfEmpty(double.NaN).Average();

    public static double[] GetShares(IReadOnlyList<LeagueMatchResult> results)
    {
        var decided = results.Where(result => result.match.pairing == null && !result.isUndecided).ToList();
        var places = results[0].match.players.Length;
        return [.. Enumerable.Range(0, places)
            .Select(place => decided.Sum(result => result.GetWinShare(winner => winner == place)) * places / int.Max(1, decided.Count))];
    }
}
