using Server.Store;

namespace Server.Tests.Store;

[Trait("Store", "any")]
public sealed class ContestStoreTests
{
    [Fact]
    public void ContestTablesSurviveARestartUntilTheirWeekIsOver()
    {
        using var folder = new TestFolder();
        ContestGroup first, second;
        using (var store = TestStore.Open(folder))
        {
            var contestStore = store.contestStore;
            first = contestStore.Join(week: 1, subject: 2, league: 0, places: 1, Sit(7));
            second = contestStore.Join(week: 1, subject: 2, league: 0, places: 1, Sit(8));
            Assert.Equal(first, contestStore.Join(week: 1, subject: 2, league: 0, places: 1, Sit(7))); // the request was repeated
            contestStore.Take(second, Sit(8) with { tokens = 90, hasRisen = true });
        }
        using (var store = TestStore.Open(folder))
        {
            var contestStore = store.contestStore;
            Assert.Equal((0, 1), (first.number, second.number));
            Assert.Equal([Sit(7)], contestStore.Read(first));
            Assert.Equal([Sit(8) with { tokens = 90, hasRisen = true }], contestStore.Read(second));
            contestStore.Join(week: 20, subject: 1, league: 0, places: 1, Sit(7));
            Assert.Empty(contestStore.Read(first));
        }
    }

    private static ContestSeat Sit(long person) => new(person, tokens: 30, since: 5, "Ann", avatar: 1, border: 2, rating: 100);
}
