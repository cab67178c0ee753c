using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.HeroInventoryTO;
using static VL2.ServerApi.UserItemStorageTO;

namespace VL2.Heroes.Scenes;

/// <summary>The bag of a hero.</summary>
internal static class BagScenes
{
    private const int Hero = 1;

    [GalleryScene("screens/bag")]
    public static Node Open(Pictures pictures)
    {
        var player = Fill();
        player.features.SetData(1L << (int)FeatureId.Shop | 1L << (int)FeatureId.Gear | 1L << (int)FeatureId.Forge);
        player.forge.SetInfo(new() { level = 1, buildingArtifact = new() { type = 1, buildEndSeconds = 200 } });
        WindowSystem.Show<HeroInventoryScreen>(screen => screen.OnParametersPass(pictures, Hero));
        return new SceneBackground();
    }

    /// <summary>The bag, filled automatically with gear from the storage.</summary>
    [GalleryScene("screens/bag/full")]
    public static Node OpenFull(Pictures pictures)
    {
        var land = Open(pictures);
        SocialUtils.player.GetHeroItem(Hero)!.heroInventory.AutoFill(_ => true);
        return land;
    }

    /// <summary>The tooltip with the effect of a kind of gear at its maximum number of stars.</summary>
    [GalleryScene("screens/bag/stars")]
    public static Node OpenStars(Pictures pictures)
    {
        var land = Open(pictures);
        WindowSystem.Find<HeroInventoryScreen>()!.FindInChildren<BagBonusesComponent>()!.FindInChildren<ButtonComponent>()!.OnSubmit();
        return land;
    }

    /// <summary>The bag of a player who has no gear, and hasn't unlocked the forge.</summary>
    [GalleryScene("screens/bag/empty")]
    public static Node OpenEmpty(Pictures pictures)
    {
        var land = Open(pictures);
        var player = SocialUtils.player;
        player.features.SetData(1L << (int)FeatureId.Shop | 1L << (int)FeatureId.Gear);
        player.forge.SetInfo(new());
        player.RaiseCallback(CallbackEventType.FeaturesChanged);
        player.userStorage.SetData(new() { items = [] });
        player.GetHeroItem(Hero)!.heroInventory.SetData(new() { items = [], locked = [], cellPrice = 25 });
        return land;
    }

    /// <summary>The storage, filtered by two kinds of gear.</summary>
    [GalleryScene("screens/bag/filter")]
    public static Node OpenFilter(Pictures pictures)
    {
        var land = Open(pictures);
        var list = WindowSystem.Find<HeroInventoryScreen>()!.FindInChildren<MultiSelectComponent>()!;
        list.OnSubmit();
        foreach (var kind in list.window!.FindAllInChildren<ButtonComponent>().TakeLast(8).Take(2)) kind.OnSubmit();
        list.window.Children.OfType<WindowObject>().Last().OnKey(Key.Escape, repeated: false); // closes the list over the page
        return land;
    }

    /// <summary>A piece of gear of which the player has enough to merge.</summary>
    [GalleryScene("screens/bag/card")]
    public static Node OpenCard(Pictures pictures) => OpenCard(pictures, 10012);

    /// <summary>A piece that the hero can't merge yet.</summary>
    [GalleryScene("screens/bag/card/later")]
    public static Node OpenLaterCard(Pictures pictures) => OpenCard(pictures, 10013);

    private static Node OpenCard(Pictures pictures, int piece)
    {
        var land = Open(pictures);
        WindowSystem.Show<HeroInventoryDisassembleScreen>(
            screen => screen.OnParametersPass(HeroInventoryManager.Find(piece)!, SocialUtils.player.GetHeroItem(Hero)!, worn: null, isAtBag: true));
        return land;
    }

    /// <summary>An artifact from the forge that isn't worn.</summary>
    [GalleryScene("screens/bag/artifact")]
    public static Node OpenArtifact(Pictures pictures)
    {
        var land = Open(pictures);
        var (player, artifact) = (SocialUtils.player, new ForgedArtifact
        {
            clientId = ForgedArtifact.FirstNumber, rarity = HeroInventoryItemRarity.UNCOMMON, slotType = ArtifactSlotType.Weapon, card = 1,
            upgrade = ForgedUpgradeType.Cooldown, factor = 0.92f,
        });
        player.forged = [artifact];
        player.userStorage.SetData(new() { items = [.. player.userStorage.items, new() { clientId = artifact.clientId, count = 1 }] });
        WindowSystem.Show<HeroInventoryDisassembleScreen>(
            screen => screen.OnParametersPass(HeroInventoryManager.Find(artifact.clientId)!, player.GetHeroItem(Hero)!, worn: null, isAtBag: true));
        return land;
    }

    /// <summary>A cell of the bag that can be bought.</summary>
    [GalleryScene("screens/bag/cell")]
    public static Node OpenCell(Pictures pictures)
    {
        var land = Open(pictures);
        HeroInventoryBuyNewCellScreen.Open(SocialUtils.player.GetHeroItem(Hero)!, new(1, 4));
        return land;
    }

    /// <summary>The bag while the player drags a worn piece out of it.</summary>
    [GalleryScene("screens/bag/take-off")]
    public static Node TakeOff(Pictures pictures)
    {
        var land = Open(pictures);
        var page = WindowSystem.Find<HeroInventoryScreen>()!;
        var (bag, storage) = (page.FindInChildren<BagComponent>()!, page.FindInChildren<GearStorageComponent>()!);
        bag.draggedGear.Take(bag.grid.items.First());
        bag.draggedGear.Follow(new() { position = storage.placeOnStage.center });
        return land;
    }

    /// <summary>The bag while the player holds an artifact that would replace the worn one.</summary>
    [GalleryScene("screens/bag/rival")]
    public static Node HoldRival(Pictures pictures)
    {
        var land = Open(pictures);
        var bag = SocialUtils.player.GetHeroItem(Hero)!.heroInventory;
        bag.Take(HeroInventoryManager.gear.all.First(item => item is ArtifactInfo && bag.grid.FindSameSlot(item) != null));
        return land;
    }

    /// <summary>Signs in a player with some pieces of each kind, and defines the rules for gear.</summary>
    public static LocalProfile Fill(int level = 12)
    {
        var player = AdvancedPlayer.SignIn(level);
        var pieces = HeroInventoryManager.gear.all.ToArray();
        ServerTables.instance.gear.data = new()
        {
            items = [.. pieces.Select(item => new HeroInventoryDataTO.Item { clientId = item.clientId, equipLevel = 5 * (int)item.rarity })],
            disassemblePrices = [.. Enum.GetNames<HeroInventoryItemRarity>().Select(name => new DisassemblePriceTO { rarity = name, price = 2 })],
            drawPercents = [70, 22, 6.5f, 1.3f, 0.2f],
            mergeData = [.. Enumerable.Range(0, 4).Select(rarity => new HeroInventoryMergeDataTO
            {
                rarity = rarity, amount = 3, price = new() { currency = new(Currency.Gold, 50 << rarity) }, requiredLevel = 5 * rarity,
            })],
        };
        player.userStorage.SetData(new()
        {
            items = [.. pieces.Index().Select(item => new UserItemTO { clientId = item.Item.clientId, count = 1 + item.Index % 4 })],
        });
        player.GetHeroItem(Hero)!.heroInventory.SetData(new()
        {
            items = [new(10011, 0, 0), new(510, 1, 2)],
            locked = [.. Enumerable.Range(0, 8).Select(cell
                => new LockedCell { row = cell % 4, column = 4 + cell / 4, fromLevel = 10 + 5 * (cell / 4) })],
            cellPrice = 25,
        });
        return player;
    }
}
