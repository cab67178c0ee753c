using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Profiles.HeroInventoryError;

namespace Game.Tests.Profiles;

public class ProfileHeroInventoryTests
{
    private const int Sword = 1001, Shield = 1002;

    // Row 0 is free, then comes a cell to buy, and one that nobody can use.
    private readonly ProfileHeroInventory grid = new(1, new()
    {
        cells =
        [
            new() { column = 0 }, new() { column = 1 }, new() { column = 2 },
            new() { row = 1, column = 0 },
            new() { row = 1, column = 1, lockType = HeroInventoryCellLockType.Purchase },
            new() { row = 1, column = 2, lockType = HeroInventoryCellLockType.Permanent },
        ],
    });

    [Theory]
    [InlineData(None, 0, 0, 0, 1)]
    [InlineData(LockedCell, 0, 1, 1, 1)]
    [InlineData(LockedCell | PermanentItem, 1, 1, 1, 2)]
    [InlineData(OutOfBounds, 0, 2, 0, 3)]
    [InlineData(OutOfBounds, 1, 0)] // a part of it juts out
    public void AnItemLiesOnlyOnOpenCells(HeroInventoryError expected, params int[] cells)
    {
        Assert.Equal(expected, grid.SetItem(2, Sword, 0, At(cells)));
        Assert.Equal(expected == None ? 1 : 0, grid.GetItemsAmount(Sword));
        Assert.Equal(expected == None, grid.sync.IsDirty);
    }

    [Fact]
    public void AnItemPushesOthersOut()
    {
        grid.SetItem(1, Sword, 0, At(0, 0));
        grid.SetItem(1, Sword, 0, At(0, 1));
        grid.SetItem(2, Shield, 1, At(0, 1, 0, 2));
        Assert.Equal((1, 1), (grid.GetItemsAmount(Sword), grid.GetItemsAmount(Shield)));
        grid.SetItem(2, Shield, 1, At(0, 0, 0, 1));
        Assert.Equal((0, 1), (grid.GetItemsAmount(Sword), grid.GetItemsAmount(Shield)));
        Assert.Equal(HeroInventoryCellLockType.None, grid.Cells[2].lockType);
    }

    [Fact]
    public void WhatIsBackInItsPlaceHasNotMoved()
    {
        grid.SetItem(1, Sword, 0, At(0, 0));
        grid.RemoveItem(grid.Cells[0].uniqueId);
        Assert.False(grid.sync.IsDirty);
    }

    private static HeroInventoryCellPosition[] At(params int[] cells)
        => [.. cells.Chunk(2).Select(cell => new HeroInventoryCellPosition { row = cell[0], column = cell[1] })];
}
