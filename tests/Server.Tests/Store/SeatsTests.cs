/*
 * Checks that seats at league tables survive a restart of the store, and that they are gone once
 * somebody joins in a much later week.
 */
using Server.Store;

namespace Server.Tests.Store;

[Trait("Store", "any")]
public sealed class SeatsTests
{
    [Fact]
    public void TablesOutliveTheServerButNotTheirWeeks()
    {
        using var folder = new TestFolder();
        SeatTable first, second;
        using (var store = TestStore.Open(folder))
        {
            var seats = store.seats;
            first = seats.Join(week: 1, subject: 2, league: 0, places: 1, Sit(7));
            // Each table has one place, so the second person opens table 1 beside table 0.
            second = seats.Join(week: 1, subject: 2, league: 0, places: 1, Sit(8));
            Assert.Equal(first, seats.Join(week: 1, subject: 2, league: 0, places: 1, Sit(7))); // the request was repeated
            // Replaces the seat of the same person, instead of adding another.
            seats.Take(second, Sit(8) with { tokens = 90, hasRisen = true });
        }
        using (var store = TestStore.Open(folder))
        {
            var seats = store.seats;
            Assert.Equal((0, 1), (first.number, second.number));
            Assert.Equal([Sit(7)], seats.Read(first));
            Assert.Equal([Sit(8) with { tokens = 90, hasRisen = true }], seats.Read(second));
            // Joining in week 20 is what clears the tables of week 1.
            seats.Join(week: 20, subject: 1, league: 0, places: 1, Sit(7));
            Assert.Empty(seats.Read(first));
        }
    }

    private static Seat Sit(long person) => new(person, tokens: 30, since: 5, "Ann", avatar: 1, border: 2, rating: 100);
}
