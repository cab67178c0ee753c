/*
 * Checks which records a RecordIndex returns for a class or interface, and in what order. Records
 * bound to a test variant or split test appear when ISplitTestGroups.current admits them. That
 * setting is static, so Dispose resets it.
 */
using VL2.Database;

namespace Game.Tests.Database;

public sealed class RecordIndexTests : IDisposable
{
    /// <summary>
    /// The names are out of order on purpose: "a" has id 2 and "b" has id 1, so sorting by name
    /// gives 2, 1.
    /// </summary>
    private static readonly DatabaseItemBase[] records =
    [
        new HeroInfo { id = 1, name = "b" },
        new HeroInfo { id = 2, name = "a" },
        new HeroInfo { id = 3, name = "c", testVariantCheck = true, testVariant = TestVariantMask.B },
        new HeroInfo { id = 4, name = "d", splitTestCheck = true, splitTest = "wizards" },
        new RaceInfo { id = 5, name = "e" },
    ];

    private readonly RecordIndex index = new(records);

    [Fact]
    public void RecordsAreFoundByClassAndInterface()
    {
        Assert.Equal([2, 1], Ids(index.Get<HeroInfo>(null)));
        Assert.Equal([1], Ids(index.Get<HeroInfo>(hero => hero.id == 1)));
        Assert.Equal([2, 1, 5], Ids(index.Get<IDatabaseItemInfo>(null).Cast<DatabaseItemBase>()));
        Assert.Empty(index.Get<MapHeader>(null));
    }

    [Fact]
    public void SplitTestRecordsExistOnlyForTheirGroups()
    {
        // The index was built before the groups are set, so Get has to ask for them on each call.
        ISplitTestGroups.current = new Groups();
        Assert.Equal([2, 1, 3, 4], Ids(index.Get<HeroInfo>(null)));
        // An index for everybody leaves out records 3 and 4 even though the current groups admit
        // them.
        Assert.Equal([2, 1], Ids(new RecordIndex(records, isForEverybody: true).Get<HeroInfo>(null)));
    }

    public void Dispose() => ISplitTestGroups.current = null;

    private static IEnumerable<long> Ids(IEnumerable<DatabaseItemBase> records) => records.Select(record => record.id);

    private sealed class Groups : ISplitTestGroups
    {
        public bool IsIn(TestVariantMask variants) => variants.HasFlag(TestVariantMask.B);

        public bool HasAnySplitTest(string splitTest) => splitTest == "wizards";
    }
}
