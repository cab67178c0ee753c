using VL2.Database;

namespace Game.Tests.Campaign;

/// <summary>Four maps in a row, each leading to the next. The fifth place is hidden, and opens when the first two are won.</summary>
public class HiddenMapTests
{
    private const int Hidden = 4;

    [Theory]
    [InlineData(HiddenMap.CompleteType.All, "0", false)]
    [InlineData(HiddenMap.CompleteType.All, "01", true)]
    [InlineData(HiddenMap.CompleteType.Any, "1", true)]
    [InlineData(HiddenMap.CompleteType.Any, "23", false)]
    public void HiddenMapOpensByCompleteTypeNotByNeighbours(HiddenMap.CompleteType type, string won, bool isOpened)
        => Assert.Equal(isOpened, Create(new() { index = Hidden, needToCompleteIndexes = [0, 1], completeType = type }).IsOpened(Hidden, Won(won)));

    [Theory]
    [InlineData(true, false, "01", "01")] // the second map leads nowhere any more
    [InlineData(true, false, "012", "0123")] // but the third one does
    [InlineData(true, false, "02", "0123")] // and the second can still be reached from it
    [InlineData(false, true, "012", "012")]
    [InlineData(false, true, "0124", "0123")]
    [InlineData(false, false, "01", "012")]
    public void UnwonHiddenMapCanBlockOtherMaps(bool blocksNeighbours, bool blocksAll, string won, string open)
    {
        var territories = Create(new()
        {
            index = Hidden, needToCompleteIndexes = [0, 1], completeType = HiddenMap.CompleteType.Any, blockNeighbours = blocksNeighbours,
            blockAllNodes = blocksAll,
        });
        Assert.Equal(open, string.Concat(Enumerable.Range(0, Hidden).Where(index => territories.IsOpened(index, Won(won)))));
        for (var index = 0; index < Hidden; index++)
            Assert.Equal(territories.GetNeighbours(index).Any(Won(won)) && !open.Contains($"{index}") ? Hidden : -1,
                territories.FindBlockingMap(index, Won(won)));
    }

    private static Func<int, bool> Won(string indexes) => index => indexes.Contains($"{index}");

    private static CampaignTerritories Create(HiddenMap opening) => new(new()
    {
        maps = [.. Enumerable.Range(0, Hidden).Select(index => new CampaignMap { position = new(index * 300 - 500, 100 + index) }),
            new() { position = new(0, -400), isHidden = true }],
        events = [opening],
    });
}
