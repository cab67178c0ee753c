namespace Server.Store;

/// <summary>
/// Where some heroes of the same kind meet for a week, or people who take part in an event. When a table is full, the next one opens.
/// </summary>
/// <param name="subject">The kind of hero, or the number of the event.</param>
/// <param name="league">From 0.</param>
/// <param name="number">From 0.</param>
public readonly record struct SeatTable(int week, int subject, int league, int number);

/// <summary>Somebody's place at a table, and how others see them there.</summary>
/// <param name="since">When they have got the last of their tokens, in milliseconds since 1970.</param>
/// <param name="rating">The highest of the season, which decides about their league.</param>
/// <param name="hasRisen">They have come up from a lower league since the week began.</param>
public sealed record Seat(long person, int tokens, long since, string name, int avatar, int border, int rating, bool hasRisen = false);
