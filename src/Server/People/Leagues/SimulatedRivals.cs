using Server.Economy;
using Server.Store;

namespace Server.People;

/// <summary>
/// The computer players who take the free places at a table. They don't really play: their results at any moment are calculated from the table and
/// their numbers, so everybody sees the same.
/// </summary>
internal sealed class SimulatedRivals(EconomyData economy, ContestFormat contestFormat, ContestGroup table)
{
    /// <summary>The computer players play between these hours, counted from four in the morning, when a day begins.</summary>
    private const int Wakes = 4, Sleeps = 20;

    /// <summary>
    /// The eagerness of the n-th computer player is the fractional part of n times this number. These values are evenly distributed between 0 and 1,
    /// however many players there are.
    /// </summary>
    private const double GoldenRatio = 0.6180339887;

    private readonly Contest.Rivals rules = contestFormat.rules.rivals;
    private readonly ulong seed = Chance.Mix((ulong)HashOf(table));

    /// <summary>The seed of the names and portraits. It is the same for all days of a tournament, though each day has tables of its own.</summary>
    private readonly ulong faces = Chance.Mix((ulong)HashOf(table with { league = table.league % EventContest.LeaguesPerDay }));
    private readonly long[] mornings = [.. from day in Enumerable.Range(contestFormat.firstDay, contestFormat.days)
        select Calendar.GetBegin(day) + Wakes * Calendar.Hour];

    /// <summary>
    /// Returns the seat of the computer player with this number, with the tokens that they have at the given time (in milliseconds since 1970).
    /// </summary>
    public ContestSeat CreateSeat(int number, long now)
    {
        var names = economy.matches.opponents.names;
        var chance = new Random((int)Chance.Mix(faces + (uint)number));
        var avatar = Choose(economy.heroes.all).clientId;
        var border = Choose(economy.start.borders);
        var (tokens, since) = Play(number, faces == seed ? chance : new Random((int)Chance.Mix(seed + (uint)number)), now);
        return new(-1 - number, tokens, since, names[(faces + (uint)number) % (uint)names.Length], avatar, border, 0);

        T Choose<T>(T[] choices) => choices[chance.Next(choices.Length)];
    }

    private (int tokens, long since) Play(int number, Random chance, long now)
    {
        var eagerness = (number + 1) * GoldenRatio % 1;
        var perDay = rules.matches / (double)contestFormat.days * Math.Pow(eagerness, 1.5); // a few are eager, and many hardly play
        var tokens = (int)(contestFormat.start * Math.Sqrt(eagerness));
        var since = 0L;
        var row = 0;
        foreach (var morning in mornings)
        {
            var mood = chance.Next(6) == 0 ? 0 : 0.6 + 1.2 * chance.NextDouble(); // on some days they don't play at all
            var matches = Math.Min(contestFormat.battles, (int)(perDay * mood + chance.NextDouble()));
            var scores = new List<int>();
            for (var match = 0; match < matches; match++)
            {
                var time = morning + (long)((match + chance.NextDouble()) / matches * (Sleeps - Wakes) * Calendar.Hour);
                if (time > now) break;
                row = chance.Next(100) < rules.winPercent ? row + 1 : 0;
                scores.Add(contestFormat.score(chance, row));
                since = time;
            }
            tokens += scores.OrderDescending().Take(contestFormat.best).Sum();
            if (morning > now) break;
        }
        return (tokens, since);
    }

    /// <summary>A hash of a table that is the same after each start of the server.</summary>
    private static long HashOf(ContestGroup table) => ((table.week * 100L + table.subject) * 100 + table.league) * 100_000 + table.number;
}

/// <summary>The contest at a table: its rules, its days, and how its matches are scored.</summary>
/// <param name="firstDay">The number of the day by <see cref="Calendar"/>.</param>
/// <param name="score">
/// Returns the score of a computer player's match. The second argument is the number of their wins in a row, including this match; 0 after a defeat.
/// </param>
internal sealed record ContestFormat(Contest rules, int firstDay, int days, Func<Random, int, int> score)
{
    /// <summary>How many matches can be played in a day, and how many of these count: those with the best scores.</summary>
    public int battles { get; init; } = int.MaxValue;
    public int best { get; init; } = int.MaxValue;

    /// <summary>The score with which the most eager computer player starts.</summary>
    public int start { get; init; }
}
