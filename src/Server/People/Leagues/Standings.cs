using Server.Store;

namespace Server.People;

/// <summary>Ranks the players who compete at the same table.</summary>
internal static class Standings
{
    /// <summary>Everybody at a table, the best first. Computer players have negative ids.</summary>
    /// <param name="now">In milliseconds since 1970.</param>
    /// <param name="own">The seat of the player who asks, made from their current document. It replaces the stored seat of this player.</param>
    public static ContestSeat[] Get(GameServer server, ContestFormat contestFormat, ContestGroup table, long now, ContestSeat? own = null)
    {
        var rivals = new SimulatedRivals(server.economy, contestFormat, table);
        return Get(server, contestFormat.rules.places, table, number => rivals.CreateSeat(number, now), own);
    }

    /// <inheritdoc cref="Get(GameServer, ContestFormat, ContestGroup, long, ContestSeat?)"/>
    /// <param name="sit">Returns the seat of the computer player with this number.</param>
    public static ContestSeat[] Get(GameServer server, int places, ContestGroup table, Func<int, ContestSeat> sit, ContestSeat? own)
    {
        var people = server.contestStore.Read(table).Where(seat => seat.person != own?.person).ToList();
        if (own != null) people.Add(own);
        return
        [
            .. people.Concat(Enumerable.Range(0, Math.Max(0, places - people.Count)).Select(sit))
                .OrderByDescending(seat => seat.tokens).ThenBy(seat => seat.since).ThenByDescending(seat => seat.person),
        ];
    }

    /// <summary>Describes the seat of a person, with everything that other players see of them at the table.</summary>
    /// <param name="since">When the last tokens came, in milliseconds since 1970.</param>
    public static ContestSeat Describe(Person person, int tokens, long since, bool hasRisen = false)
        => new(person.id, tokens, since, person.name ?? "", person.avatar, person.border, person.GetBestRating(), hasRisen);

    /// <summary>The place of a person, from 1; 0 if the person has no seat at the table.</summary>
    public static int FindPlace(this ContestSeat[] seats, long person) => 1 + Array.FindIndex(seats, seat => seat.person == person);
}
