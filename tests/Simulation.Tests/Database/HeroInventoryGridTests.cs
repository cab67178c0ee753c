using VL2.Database;
using VL2.Database.CustomRules;
using static VL2.Database.HeroInventoryError;

namespace Simulation.Tests.Database;

public class HeroInventoryGridTests
{
    // A corner piece whose star needs food on its left, a single cell, and an artifact
    private static readonly HeroInventoryItemInfo corner = new()
    {
        clientId = 10010, schemes = ["*##", "  #"], bonusItemType = HeroInventoryItemType.Food, stars = 2,
    };
    private static readonly HeroInventoryItemInfo crumb = new() { clientId = 10020, schemes = ["#+"], itemType = HeroInventoryItemType.Food };
    private static readonly ArtifactInfo sword = new() { clientId = 500, schemes = ["#"], slotType = ArtifactSlotType.Weapon };

    private readonly HeroInventoryGrid grid = new(new Dictionary<HeroInventoryCellPosition, int> { [new(3, 5)] = 10 });

    [Fact]
    public void PieceRotatesClockwiseWithItsStars()
    {
        Assert.Equal([new(0, 0), new(0, 1), new(1, 1)], corner.GetScheme(0).cells);
        Assert.Equal([new(0, 1), new(1, 0), new(1, 1)], corner.GetScheme(1).cells);
        Assert.Equal([new(-1, 1)], corner.GetScheme(1).stars);
        Assert.Equal(corner.GetScheme(0).cells, corner.GetScheme(4).cells);
    }

    [Theory]
    [InlineData(None, 0, 0)]
    [InlineData(None, 2, 4, 3)] // when rotated it doesn't cover the corner
    [InlineData(OutOfBounds, 3, 0)]
    [InlineData(OutOfBounds, 0, -1)]
    [InlineData(LockedCell, 2, 4)]
    [InlineData(PermanentItem, 1, 0)]
    public void APieceLiesOnlyOnOpenCells(HeroInventoryError expected, int row, int column, int rotation = 0)
    {
        grid.Place(new(crumb, new(crumb.clientId, 2, 1), isPermanent: true));
        Assert.Equal(expected, grid.Check(new(corner, new(corner.clientId, row, column, rotation))));
    }

    [Fact]
    public void PlacedItemReplacesOverlapsAndArtifactOfSameSlot()
    {
        Place(crumb, 0, 1);
        Place(crumb, 3, 3);
        Place(sword, 1, 5);
        Assert.Equal([crumb.clientId], Place(corner, 0, 0));
        Assert.Equal([sword.clientId], Place(sword, 3, 0));
        Assert.Equal([corner.clientId, sword.clientId, crumb.clientId], grid.items.Select(item => item.info.clientId));
    }

    [Fact]
    public void GearOptimizerFindsBagWithMostStars()
    {
        HeroInventoryCustomRulesInfo Kind(int clientId)
            => new() { clientId = clientId, customRules = [.. Enumerable.Repeat(new HeroPassiveInfo.LevelInfo(), 10)] };
        var gear = new GearCatalog([corner, crumb, sword], [Kind(corner.clientId), Kind(crumb.clientId)], _ => null);
        grid.Place(new(crumb, new(crumb.clientId, 1, 2), isPermanent: true));
        var worn = GearOptimizer.Optimize(grid, [corner, sword, crumb, sword], gear);
        Assert.Equal(3, worn.Length); // a hero can't wear two swords
        foreach (var wornItem in worn) Assert.Empty(grid.Place(new(gear.Find(wornItem.clientId, [])!, wornItem)));
        Assert.Equal([(1001, 3), (1002, 2)], new StarCount(grid.items).kinds.Order());
    }

    [Fact]
    public void StarsCountNeighboursAndDiamondsCountArtifacts()
    {
        Place(corner, 0, 1);
        Assert.Equal([(1001, 2)], new StarCount(grid.items).kinds);
        Place(crumb, 0, 0); // the corner piece is on its diamond
        Assert.Equal([(1002, 0), (1001, 3)], new StarCount(grid.items).kinds);
        Place(crumb, 3, 0);
        Place(sword, 3, 1);
        Assert.Equal([(1002, 1), (1001, 3)], new StarCount(grid.items).kinds);
    }

    [Fact]
    public void ExcessStarsUseLastRulesOfTheirKind()
    {
        var kind = new HeroInventoryCustomRulesInfo
        {
            clientId = 10010, customRules = [new() { rules = [new MaxUpgrade()] }, new() { rules = [new MaxUpgrade(), new MaxUpgrade()] }],
        };
        Assert.Equal([0, 1, 2, 2], new[] { 0, 1, 2, 7 }.Select(stars => kind.GetRules(stars).Length));
    }

    [Fact]
    public void PlacedItemIdIsTheSameInGameAndServer()
        => Assert.Equal(739297077, PlacedItem.GenerateUniqueId(1001, 0, [new(0, 0), new(0, 1)]));

    private int[] Place(HeroInventoryItemInfo item, int row, int column)
        => [.. grid.Place(new(item, new(item.clientId, row, column))).Select(pushed => pushed.info.clientId)];
}
