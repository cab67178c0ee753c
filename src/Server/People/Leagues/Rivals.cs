using Server.Economy;
using Server.Store;

namespace Server.People;

/// <summary>
/// Rivals who aren't people take the places that are free at a table. Nothing runs for them: what they have done until some moment follows from the
/// table and their numbers, so everybody sees the same.
/// </summary>
internal sealed class Rivals(EconomyData economy, Course course, SeatTable table)
{
    /// <summary>
    /// How many hours after a day has turned rivals wake up, and how many after it they go to sleep. In between they play at any time.
    /// </summary>
    private const int Wakes = 4, Sleeps = 20;

    /// <summary>
    /// Spreads the rivals from lazy to eager: the parts of its multiples behind the point lie evenly between 0 and 1, however many there are.
    /// </summary>
    private const double GoldenRatio = 0.6180339887;

    private readonly Contest.Rivals rules = course.rules.rivals;
    private readonly ulong seed = Chance.Mix((ulong)HashOf(table));

    /// <summary>The days of a tournament have tables of their own, and the same faces sit there.</summary>
    private readonly ulong faces = Chance.Mix((ulong)HashOf(table with { league = table.league % EventContest.LeaguesPerDay }));
    private readonly long[] mornings = [.. from day in Enumerable.Range(course.firstDay, course.days)
        select Calendar.GetBegin(day) + Wakes * Calendar.Hour];

    /// <summary>How the rival with this number stands at a moment, in milliseconds since 1970.</summary>
    public Seat Sit(int number, long now)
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
        var perDay = rules.matches / (double)course.days * Math.Pow(eagerness, 1.5); // a few are eager, and many only look in
        var tokens = (int)(course.start * Math.Sqrt(eagerness));
        var since = 0L;
        var row = 0;
        foreach (var morning in mornings)
        {
            var mood = chance.Next(6) == 0 ? 0 : 0.6 + 1.2 * chance.NextDouble(); // some days others come first
            var matches = Math.Min(course.battles, (int)(perDay * mood + chance.NextDouble()));
            var scores = new List<int>();
            for (var match = 0; match < matches; match++)
            {
                var time = morning + (long)((match + chance.NextDouble()) / matches * (Sleeps - Wakes) * Calendar.Hour);
                if (time > now) break;
                row = chance.Next(100) < rules.winPercent ? row + 1 : 0;
                scores.Add(course.score(chance, row));
                since = time;
            }
            tokens += scores.OrderDescending().Take(course.best).Sum();
            if (morning > now) break;
        }
        return (tokens, since);
    }

    /// <summary>A number that is the same for a table after each start of the server.</summary>
    private static long HashOf(SeatTable table) => ((table.week * 100L + table.subject) * 100 + table.league) * 100_000 + table.number;
}

/// <summary>What people at a table play for, and for how long.</summary>
/// <param name="firstDay">By <see cref="Calendar"/>.</param>
/// <param name="score">What a match brings to rivals who aren't people, by the wins in a row with it; 0 for a defeat.</param>
internal sealed record Course(Contest rules, int firstDay, int days, Func<Random, int, int> score)
{
    /// <summary>How many matches of a day count, and how many of these, the best ones, bring something.</summary>
    public int battles { get; init; } = int.MaxValue;
    public int best { get; init; } = int.MaxValue;

    /// <summary>What the most eager rival begins with.</summary>
    public int start { get; init; }
}
