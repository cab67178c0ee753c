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
        return new Land();
    }

    /// <summary>The bag with all that the hero could wear.</summary>
    [GalleryScene("screens/bag/full")]
    public static Node OpenFull(Pictures pictures)
    {
        var land = Open(pictures);
        SocialUtils.player.GetHeroItem(Hero)!.heroInventory.LayWell(_ => true);
        return land;
    }

    /// <summary>What all stars of a kind would do, as a press on its line tells.</summary>
    [GalleryScene("screens/bag/stars")]
    public static Node OpenStars(Pictures pictures)
    {
        var land = Open(pictures);
        WindowSystem.Find<HeroInventoryScreen>()!.FindDown<BagEffectsComponent>()!.FindDown<ButtonComponent>()!.OnSubmit();
        return land;
    }

    /// <summary>The bag of somebody who has nothing to wear yet, and hasn't met the smith.</summary>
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

    /// <summary>The pieces that nobody wears, while somebody looks for two kinds at once.</summary>
    [GalleryScene("screens/bag/filter")]
    public static Node OpenFilter(Pictures pictures)
    {
        var land = Open(pictures);
        var list = WindowSystem.Find<HeroInventoryScreen>()!.FindDown<ManyDropDownComponent>()!;
        list.OnSubmit();
        foreach (var kind in list.window!.FindAllDown<ButtonComponent>().TakeLast(8).Take(2)) kind.OnSubmit();
        list.window.Children.OfType<WindowObject>().Last().OnKey(Key.Escape, repeated: false); // closes what lies over all else
        return land;
    }

    /// <summary>The card of a piece of which there are enough for a better one.</summary>
    [GalleryScene("screens/bag/card")]
    public static Node OpenCard(Pictures pictures) => OpenCard(pictures, 10012);

    /// <summary>The card of a piece that the hero can't merge yet.</summary>
    [GalleryScene("screens/bag/card/later")]
    public static Node OpenLaterCard(Pictures pictures) => OpenCard(pictures, 10013);

    private static Node OpenCard(Pictures pictures, int piece)
    {
        var land = Open(pictures);
        WindowSystem.Show<HeroInventoryDisassembleScreen>(
            card => card.OnParametersPass(HeroInventoryManager.Find(piece)!, SocialUtils.player.GetHeroItem(Hero)!, worn: null, isAtBag: true));
        return land;
    }

    /// <summary>The card of an artifact that the smith has made, and that nobody wears.</summary>
    [GalleryScene("screens/bag/artifact")]
    public static Node OpenArtifact(Pictures pictures)
    {
        var land = Open(pictures);
        var (player, artifact) = (SocialUtils.player, new ForgedArtifact
        {
            clientId = ForgedArtifact.FirstNumber, rarity = HeroInventoryItemRarity.UNCOMMON, slotType = ArtifactSlotType.Weapon, card = 1,
            upgrade = ForgedUpgrade.Cooldown, factor = 0.92f,
        });
        player.forged = [artifact];
        player.userStorage.SetData(new() { items = [.. player.userStorage.items, new() { clientId = artifact.clientId, count = 1 }] });
        WindowSystem.Show<HeroInventoryDisassembleScreen>(
            card => card.OnParametersPass(HeroInventoryManager.Find(artifact.clientId)!, player.GetHeroItem(Hero)!, worn: null, isAtBag: true));
        return land;
    }

    /// <summary>Another cell of the bag that could be opened.</summary>
    [GalleryScene("screens/bag/cell")]
    public static Node OpenCell(Pictures pictures)
    {
        var land = Open(pictures);
        HeroInventoryBuyNewCellScreen.Open(SocialUtils.player.GetHeroItem(Hero)!, new(1, 4));
        return land;
    }

    /// <summary>The bag while the player takes off what the hero wears.</summary>
    [GalleryScene("screens/bag/take-off")]
    public static Node TakeOff(Pictures pictures)
    {
        var land = Open(pictures);
        var page = WindowSystem.Find<HeroInventoryScreen>()!;
        var (bag, storage) = (page.FindDown<BagComponent>()!, page.FindDown<StorageComponent>()!);
        bag.hand.Take(bag.grid.items.First());
        bag.hand.Follow(new() { position = storage.placeOnStage.center });
        return land;
    }

    /// <summary>The bag while another artifact is in the player's hand, for which the worn one has to go.</summary>
    [GalleryScene("screens/bag/rival")]
    public static Node HoldRival(Pictures pictures)
    {
        var land = Open(pictures);
        var bag = SocialUtils.player.GetHeroItem(Hero)!.heroInventory;
        bag.Take(HeroInventoryManager.gear.all.First(item => item is ArtifactInfo && bag.grid.FindRival(item) != null));
        return land;
    }

    /// <summary>Signs in somebody who has some pieces of everything, with the rules by which they are worn, merged and taken apart.</summary>
    public static LocalProfile Fill(int level = 12)
    {
        var player = GrownPlayer.SignIn(level);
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
