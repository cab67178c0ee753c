using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Rewards.Scenes;
using VL2.ServerApi;
using VL2.Shop.Scenes;

namespace VL2.Heroes.Scenes;

/// <summary>The forge before, during and after the work on an artifact.</summary>
internal static class ForgeScenes
{
    [GalleryScene("screens/smith")]
    public static void Open() => Show(order: null);

    /// <summary>The cards for which a common artifact could be generated.</summary>
    [GalleryScene("screens/smith/parts")]
    public static void OpenParts()
    {
        Open();
        WindowSystem.Find<ForgeScreen>()!.Choose(ArtifactSlotType.Weapon, HeroInventoryItemRarity.COMMON);
    }

    /// <summary>A player who doesn't have enough shards.</summary>
    [GalleryScene("screens/smith/shards-missing")]
    public static void OpenWithoutShards()
    {
        Open();
        ShopScenes.Fill(SocialUtils.player);
        ResourceFinderScenes.DescribeChests();
        var screen = WindowSystem.Find<ForgeScreen>()!;
        screen.Choose(ArtifactSlotType.Weapon, HeroInventoryItemRarity.UNCOMMON);
        screen.FindInChildren<CostButtonComponent>(button => button.label.text == Localization.Get("Smith|Make"))!.OnSubmit();
    }

    [GalleryScene("screens/smith/work")]
    public static void OpenAtWork() => Show(new() { rarity = 3, type = 1, buildEndSeconds = 200 });

    /// <summary>The anvil with a finished artifact.</summary>
    [GalleryScene("screens/smith/ready")]
    public static void OpenReady() => Show(new() { rarity = 3, type = 1 });

    /// <summary>A finished artifact that can't be taken, because all places for artifacts are occupied.</summary>
    [GalleryScene("screens/smith/full")]
    public static void OpenFull()
    {
        OpenReady();
        var player = SocialUtils.player;
        player.userStorage.SetData(new() { items = [new() { clientId = FindMade(), count = player.forge.data.places }] });
        player.RaiseCallback(CallbackEventType.UserStorageChanged);
    }

    /// <summary>The window to skip the remaining time for a price.</summary>
    [GalleryScene("screens/smith/wait")]
    public static void OpenWait()
    {
        OpenAtWork();
        ShopScenes.Fill(SocialUtils.player);
        WindowSystem.Find<ForgeScreen>()!.GetNavigationDefault()!.OnSubmit();
    }

    private static void Show(ProfileResponseTO.ForgeTO.BuildingArtifactTO? order)
    {
        var player = AdvancedPlayer.SignIn(level: 12);
        int[] gold = [200, 400, 800, 1600, 3200];
        ServerTables.instance.forge.data = new()
        {
            chestTaken = 11, chestGiven = 12,
            levels = [.. Enumerable.Range(1, 12).Select(level => new ForgeTO.ForgeLevelTO
            {
                id = level, maxRarity = int.Min(level, gold.Length) - 1, upgradeGlyphPrice = 5 * level,
                goldPrice = [.. gold.Select(price => price * (26 - level) / 25)],
                creationTimeSeconds = [.. gold.Select(_ => 300 * (26 - level) / 25)],
                shardPrice = [.. gold.Select((_, rarity) => gold.Select((_, shard) => shard == rarity ? 3 : 0).ToArray())],
            })],
        };
        ForgottenRewardsScenes.LeaveChests([11, 12]);
        player.forge.SetInfo(new()
        {
            level = 4, glyphs = 7, shards = [4, 2, 3, 3, 1], places = 12, nextPlacePrice = 500, buildingArtifact = order,
            leftChest = order == null ? null : new(),
            readyArtifact = order is { buildEndSeconds: 0 } ? new() { clientId = FindMade() } : null,
        });
        WindowSystem.Show<ForgeScreen>(screen => screen.Choose(ArtifactSlotType.Weapon, HeroInventoryItemRarity.EPIC));
    }

    private static int FindMade() => HeroInventoryManager.gear.all.OfType<ArtifactInfo>()
        .First(artifact => artifact is { slotType: ArtifactSlotType.Weapon, rarity: HeroInventoryItemRarity.EPIC }).clientId;
}
