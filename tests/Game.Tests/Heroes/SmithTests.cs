using Game.Tests.Online;
using Server.Economy;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace Game.Tests.Heroes;

/// <summary>Tests for getting gear: by draws and from the smith.</summary>
public sealed class SmithTests : NewcomerTest
{
    private const long Draw = 9000;

    [Fact]
    public void DrawnGearCanBeTakenApartAtOnce()
    {
        Change(person => (person.balance[Currency.SpareParts], person.gear) = (10, []));
        var button = new CostButtonComponent();
        button.SetInfo(player.shop.Find(Draw)!.price!);
        PurchasesManager.Buy(button, Draw);
        driver.Run(4);
        Assert.Equal(0, parts);
        Assert.True(player.userStorage.items.Single().count == 1 && WindowSystem.IsOpen<OpenChestScreen>(), driver.Dump());
        driver.Click("Merge or take apart");
        driver.Settle();
        driver.Click("Take apart: +1");
        driver.Settle();
        Assert.Single(player.userStorage.items);
        driver.Click("Take apart");
        driver.Run(2);
        Assert.Empty(player.userStorage.items);
        Assert.NotEqual(0, parts);
        Assert.Contains("\"Merge or take apart\" disabled", driver.Dump());
        driver.Click("Take it");
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<OpenChestScreen>());
    }

    /// <summary>The next draw is offered for gems again, since buying the missing spare parts would cost more.</summary>
    [Fact]
    public void AnotherDrawForGemsIsOffered()
    {
        Change(person => (person.balance[Currency.SpareParts], person.balance[Currency.Gems]) = (0, 24));
        var button = new CostButtonComponent();
        button.SetInfo(player.shop.Find(Draw + 1)!.price!);
        PurchasesManager.Buy(button, Draw + 1);
        driver.Run(4);
        Assert.Equal(12, player.resources.gems);
        Assert.Equal(12, new CostResources(((CostButtonComponent)driver.Find("Once more")).cost).gems);
    }

    /// <summary>Server owners can offer draws for free.</summary>
    [Fact]
    public void FreeDrawsAreShownAndCounted()
    {
        server.economy.gear.draws[0].spareParts = 0;
        server.economy.start.Find(FeatureId.Gear)!.matches = 0;
        Change(person => person.gear = []);
        var draw = ShopSection.all.Single(section => section.place == MarketSection.Gear).GetProducts().First(product => product.content.Length > 0);
        var button = new CostButtonComponent();
        button.SetInfo(draw.price);
        draw.Buy(button);
        driver.Run(4);
        driver.Click("Take it");
        driver.Settle();
        Assert.False(Counters.areHeld);
        Assert.Single(player.userStorage.items);
    }

    [Fact]
    public void ChestUpgradeCanBeFinishedForGems()
    {
        server.economy.start.Find(FeatureId.Forge)!.matches = 0;
        Change(person => (person.chests, person.balance[Currency.Gems]) = ([ChestKind.Pouch], 10));
        WindowSystem.Show<ForgeScreen>();
        driver.Settle();
        driver.Click("Leave a Pouch here. The smith makes a Satchel of it by tomorrow.");
        driver.Run(1);
        Assert.Empty(player.cargoes);
        driver.Click("The smith is sewing. He hates sewing.");
        driver.Settle();
        driver.Click("Have it now");
        driver.Run(2);
        Assert.Contains("Satchel", driver.Dump());
        Assert.Equal((3, ProfileForgeState.Idle), (player.resources.gems, player.forge.chestState));
        driver.ClickAt(new(200, 200));
        driver.Run(4);
        Assert.Contains("All yours", driver.Dump());
    }

    /// <summary>The chest must contain a shard of the missing colour, not just any shard.</summary>
    [Fact]
    public void AMissingShardLeadsToAChestThatContainsIt()
    {
        server.economy.start.Find(FeatureId.Forge)!.matches = 0;
        const int Uncommon = (int)HeroInventoryItemRarity.UNCOMMON;
        Change(person =>
        {
            (person.chests, person.forge.level, person.balance[Currency.Gold]) = ([ChestKind.Satchel, ChestKind.Trunk], 2, 400);
            (person.shards[(int)HeroInventoryItemRarity.COMMON], person.shards[Uncommon]) = (5, 2);
        });
        WindowSystem.Show<ForgeScreen>(screen => screen.Choose(ArtifactSlotType.Weapon, HeroInventoryItemRarity.UNCOMMON));
        driver.Settle();
        var make = (ButtonComponent)driver.Find("Make it");
        Assert.Equal(ButtonKind.Quiet, make.kind);
        driver.Click(make);
        driver.Settle();
        driver.Click("Open it");
        driver.Run(2);
        Assert.Equal([(int)ChestKind.Satchel], player.cargoes.Select(CraftManager.GetGiftId));
        while (WindowSystem.IsOpen<OpenChestScreen>())
        {
            WindowSystem.Current!.Hide();
            driver.Settle();
        }
        Assert.Equal(ButtonKind.Next, make.kind);
        driver.Click("Go on");
        driver.Run(1);
        Assert.Equal((0, ProfileForgeState.Building), (player.forge.CountShards(HeroInventoryItemRarity.UNCOMMON), player.forge.state));
    }

    [Fact]
    public void FinishedArtifactIsShownBeforeItIsTaken()
    {
        server.economy.start.Find(FeatureId.Forge)!.matches = 0;
        server.economy.gear.forge.seconds = 2;
        Change(person => (person.balance[Currency.Gold], person.shards[(int)HeroInventoryItemRarity.COMMON], person.gear) = (200, 3, []));
        WindowSystem.Show<ForgeScreen>(screen => screen.Choose(ArtifactSlotType.Weapon, HeroInventoryItemRarity.COMMON));
        driver.Settle();
        driver.Click("Make it");
        driver.Run(1);
        Assert.Equal((ProfileForgeState.Building, null), (player.forge.state, player.forge.data.readyArtifact));
        driver.Run(4);
        player.Update(); // the running game does this by itself
        driver.Run(1);
        var seen = player.forge.data.readyArtifact!.clientId;
        Assert.NotNull(HeroInventoryManager.Find(seen));
        driver.Click("Take it");
        driver.Run(1);
        Assert.Equal(seen, player.userStorage.items.Single().clientId);
    }

    [Fact]
    public void ForgeShowsTakenHooksBeforeOrder()
    {
        server.economy.start.Find(FeatureId.Forge)!.matches = 0;
        var artifact = HeroInventoryManager.gear.all.OfType<ArtifactInfo>().First().clientId;
        foreach (var free in new[] { 1, 0 })
        {
            Change(person => person.gear = new() { [artifact] = player.forge.data.places - free });
            if (free == 1) WindowSystem.Show<ForgeScreen>();
            driver.Settle();
            var places = player.forge.data.places;
            driver.Find(free == 0 ? $"All {places} hooks are taken. Wear an artifact or take one apart to make room."
                : $"Hooks taken: {places - free} of {places}");
        }
    }

    private int parts
    {
        get
        {
            var count = 0;
            server.Change(player.serverUserId, person => count = person.balance[Currency.SpareParts]);
            return count;
        }
    }

    private void Change(Action<Server.People.Person> change)
    {
        server.Change(player.serverUserId, change);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }
}
