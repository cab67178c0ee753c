using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

public class ProfileHeroInventoryTests
{
    private const int Lunch = 10010;

    private readonly LocalProfile player = new();
    private readonly ProfileHeroInventory bag;

    public ProfileHeroInventoryTests()
    {
        DatabaseManager.LoadIfNeeded();
        player.userStorage.SetData(new() { items = [new() { clientId = Lunch, count = 2 }] });
        bag = new(player, 1);
        bag.SetData(Wearing(new WornItem(Lunch, 0, 0)));
    }

    [Fact]
    public void GearIsNeverLostBetweenBagHandAndStorage()
    {
        Assert.True(bag.Take(HeroInventoryManager.Find(Lunch)!));
        Assert.Equal((1, 1), (bag.CountStored(Lunch), bag.worn.Count()));
        Assert.Equal(HeroInventoryError.None, bag.Drop(new(Lunch, 0, 1))); // the other piece is in the way
        Assert.Equal((2, 1), (bag.CountStored(Lunch), bag.worn.Count()));
        Assert.True(bag.Take(bag.grid.Find(new HeroInventoryCellPosition(0, 1))!));
        Assert.Equal(HeroInventoryError.OutOfBounds, bag.Drop(new(Lunch, 0, 5)));
        Assert.Equal((3, 0), (bag.CountStored(Lunch), bag.worn.Count()));
    }

    [Fact]
    public void BagIsntDirtyWhenGearIsBackInPlace()
    {
        bag.Take(bag.grid.Find(default(HeroInventoryCellPosition))!);
        Assert.True(bag.isDirty);
        bag.Drop(new(Lunch, 0, 0));
        Assert.False(bag.isDirty);
    }

    [Fact]
    public void ServerDataDoesntInterruptDragging()
    {
        bag.Take(bag.grid.Find(default(HeroInventoryCellPosition))!);
        bag.SetData(Wearing(new WornItem(Lunch, 0, 0)));
        Assert.NotNull(bag.held);
        bag.Drop(new(Lunch, 0, 0));
        bag.SetData(Wearing());
        Assert.Empty(bag.worn);
    }

    [Fact]
    public void ArtifactReplacesArtifactOfSameSlot()
    {
        int[] weapons = [.. HeroInventoryManager.gear.all.OfType<ArtifactInfo>().Where(artifact => artifact.slotType == ArtifactSlotType.Weapon)
            .Take(2).Select(artifact => artifact.clientId)];
        player.userStorage.SetData(new()
        {
            items = [.. weapons.Select(weapon => new UserItemStorageTO.UserItemTO { clientId = weapon, count = 1 })],
        });
        foreach (var weapon in weapons)
        {
            Assert.True(bag.PutIn(HeroInventoryManager.Find(weapon)!));
            Assert.Equal([Lunch, weapon], bag.worn.Select(item => item.clientId));
        }
    }

    private static HeroInventoryTO Wearing(params WornItem[] items) => new() { items = items };
}
