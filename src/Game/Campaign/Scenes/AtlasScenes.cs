using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Events;
using VL2.Events.Scenes;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Campaign.Scenes;

/// <summary>Campaign lands at several stages of the player's progress, and the pages that open from them.</summary>
internal static class AtlasScenes
{
    private static readonly int[] chestMedals = [4, 8, 16, 25, 32, 38, 44, 48];

    private static readonly CampaignSeasonDataTO server = new()
    {
        goldOfVictory = 20, soulsOfVictory = 2,
        stars = [new() { cargo = CraftManager.MakeCargo(GiftType.Soul, 0, 2) }, new() { gold = 20 }, new() { gold = 30 }, new() { gold = 40 }],
        seasons =
        [
            new()
            {
                id = 1, stars = 48, rewards = [.. chestMedals.Select(Chest)], paidRewards = [.. chestMedals.Select(PartOfTreasure)],
                treasure = new() { price = [new() { currency = new(Currency.Gems, 60) }] },
            },
            new()
            {
                id = 2, stars = 48, starsToOpen = 20, gate = new() { price = [new() { currency = new(Currency.Gold, 1500) }] },
                paidRewards = [new() { id = 108, stars = 48, cargo = CraftManager.MakeCargo(GiftType.Border, 20, 1) }],
            },
        ],
    };

    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from scene in new[] { (name: "new", won: 0, seen: 0), (name: "begun", won: 3, seen: 3), (name: "half", won: 7, seen: 7),
            (name: "victory", won: 4, seen: 3), (name: "won", won: 12, seen: 12) }
           select ($"campaign/valley-{scene.name}", (Func<Pictures, Node>)(pictures => Open(pictures, scene.won, scene.seen)));

    /// <summary>A campaign's rewards in three states: for newcomers, before the treasure is bought, and after.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> Roads()
        => from scene in new[] { (name: "road-new", isNew: true, hasTreasure: false), (name: "road", isNew: false, hasTreasure: false),
            (name: "road-treasure", isNew: false, hasTreasure: true) }
           select ($"campaign/{scene.name}", (Func<Pictures, Node>)(pictures =>
           {
               var land = Open(pictures, won: 7, seen: 7, scene.hasTreasure);
               if (scene.isNew) AccountScenes.BeNew();
               WindowSystem.Current!.Get<CampaignChestsComponent>()!.OnClick();
               return land;
           }));

    /// <summary>The northern land while it is locked, and once it is unlocked.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> North()
        => from scene in new[] { (name: "closed", won: 5), (name: "open", won: 12) }
           select ($"campaign/north-{scene.name}", (Func<Pictures, Node>)(pictures =>
           {
               var land = Open(pictures, scene.won, scene.won);
               WindowSystem.Current!.Get<TeaserCampaignButtonComponent>()!.OnClick();
               return land;
           }));

    /// <summary>A land where a hidden map blocks the way to the last map.</summary>
    [GalleryScene("campaign/north-hidden")]
    public static Node OpenHidden(Pictures pictures)
    {
        var land = Open(pictures, won: 12, seen: 12);
        var lands = CampaignManager.GetCampaignMapInfoGroups().ToArray();
        SocialUtils.player.binData.campaign.SetData(new()
        {
            items = [.. lands.SelectMany(campaign => campaign.maps[..campaign.lastIndex])
                .Select((map, index) => new ClientDataTO.CampaignTO.ItemTO { stars = GetMedals(index), mapIds = [map.mapInfo!.mapId] })],
        });
        for (var i = 0; i < lands[1].lastIndex; i++) SeenVictories.Set(lands[1], i, CampaignManager.GetMaxCompletedComplexity(lands[1], i));
        WindowSystem.Current!.Get<TeaserCampaignButtonComponent>()!.OnClick();
        return land;
    }

    /// <summary>A land with an event.</summary>
    [GalleryScene("campaign/valley-event")]
    public static Node OpenWithEvent(Pictures pictures)
    {
        var land = Open(pictures, won: 7, seen: 7);
        EventScenes.Describe(SocialUtils.player, reached: 128, taken: 3);
        var rules = CurrentEvent.Find(EventScenes.Number)!.rules;
        rules.campaign = 1;
        SocialUtils.player.SetEvents([rules]);
        return land;
    }

    /// <summary>A land after easy victories, which have raised the difficulty of the next battle.</summary>
    [GalleryScene("campaign/valley-harder")]
    public static Node OpenHarder(Pictures pictures)
    {
        AutomaticDifficulty.Choose(AIComplexity.Easy);
        AutomaticDifficulty.Change(AIComplexity.Normal);
        return Open(pictures, won: 7, seen: 7);
    }

    [GalleryScene("campaign/lands")]
    public static Node OpenLands(Pictures pictures)
    {
        var land = Open(pictures, won: 7, seen: 7);
        WindowSystem.Show<CampaignEpisodeSelectionScreen>(screen => screen.OnParametersPass(pictures, _ => { }));
        return land;
    }

    /// <summary>The page of a skirmish.</summary>
    [GalleryScene("campaign/briefing-skirmish")]
    public static Node OpenSkirmish(Pictures pictures)
    {
        var land = Open(pictures, won: 4, seen: 4);
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        WindowSystem.Show<CampaignMapInfoScreen>(screen =>
            screen.OnParametersPass(pictures, CampaignManager.GetSkirmish(campaign, campaign.skirmishes[0])));
        return land;
    }

    /// <summary>The page of a map before the first victory, of a map that is already won, and of a map with a tutorial.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> Briefings()
        => from scene in new (string name, int won, int index)[] { ("briefing", 4, 4), ("briefing-won", 4, 2), ("briefing-lesson", 1, 1) }
           select ($"campaign/{scene.name}", (Func<Pictures, Node>)(pictures =>
           {
               var land = Open(pictures, scene.won, scene.won);
               WindowSystem.Show<CampaignMapInfoScreen>(screen =>
                   screen.OnParametersPass(pictures, CampaignManager.GetCampaignMapInfoGroups().First(), scene.index));
               return land;
           }));

    /// <summary>The page of a map with a difficulty at which enemies hide their numbers.</summary>
    [GalleryScene("campaign/briefing-hard")]
    public static Node ChooseHard(Pictures pictures)
    {
        var land = Open(pictures, won: 4, seen: 4);
        WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, CampaignManager.GetCampaignMapInfoGroups().First(), 4));
        WindowSystem.Find<CampaignMapInfoScreen>()!.Get<ComplexityChooserComponent>()!.Select((int)AIComplexity.Hard - 1);
        return land;
    }

    /// <summary>The explanation of the friends' help.</summary>
    [GalleryScene("campaign/briefing-help")]
    public static Node AskForHelp(Pictures pictures)
    {
        var land = Open(pictures, won: 4, seen: 4);
        WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, CampaignManager.GetCampaignMapInfoGroups().First(), 4));
        WindowSystem.Find<CampaignMapInfoScreen>()!.Get<CheckboxComponent>()!.OnClick();
        return land;
    }

    /// <summary>The page of a hidden map with its special rules.</summary>
    [GalleryScene("campaign/briefing-hidden")]
    public static Node OpenHiddenBriefing(Pictures pictures)
    {
        var land = Open(pictures, won: 12, seen: 12);
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, campaign, campaign.events[0].index));
        return land;
    }

    private static CampaignSeasonDataTO.RewardTO Chest(int medals, int index) => new()
    {
        id = index + 1, stars = medals,
        things = index switch
        {
            2 => [CraftManager.MakeCargo(GiftType.Hero, 6, 1), CraftManager.MakeCargo(GiftType.Gold, 0, 60)],
            7 => [CraftManager.MakeCargo(GiftType.SkinHero, 3, 2), CraftManager.MakeCargo(GiftType.Chest, 14, 1)],
            _ => [CraftManager.MakeCargo(GiftType.Chest, 10 + index % 4, 1)],
        },
    };

    private static CampaignSeasonDataTO.RewardTO PartOfTreasure(int medals, int index) => new()
    {
        id = index + 101, stars = medals, cargo = (index % 4) switch
        {
            0 => CraftManager.MakeCargo(GiftType.Soul, 3, 20 + index * 5),
            1 => CraftManager.MakeCargo(GiftType.Card, 23, 1),
            2 => CraftManager.MakeCargo(GiftType.Chest, 13, 1),
            _ => index < 7 ? CraftManager.MakeCargo(GiftType.Card, 3, 15) : CraftManager.MakeCargo(GiftType.Border, 19, 1),
        },
    };

    private static int GetMedals(int index) => 1 + index * 5 % 4;

    private static ClientDataTO.CampaignTO.RewardTO[] GetLeft(IEnumerable<CampaignSeasonDataTO.RewardTO> rewards)
        => [.. rewards.Select(reward => new ClientDataTO.CampaignTO.RewardTO { id = reward.id })];

    private static Node Open(Pictures pictures, int won, int seen, bool hasTreasure = false)
    {
        MenuScenes.SignIn(exp: 5200, heroes: 6, chests: 0);
        var campaign = CampaignManager.GetCampaignMapInfoGroups().First();
        ServerTables.instance.campaigns.data = server;
        SocialUtils.player.binData.campaign.SetData(new()
        {
            seasons =
            [
                new()
                {
                    id = campaign.groupId, stars = Enumerable.Range(0, won).Sum(GetMedals), hasPaid = hasTreasure,
                    rewards = GetLeft(server.seasons![0].rewards!.Skip(won / 4)),
                    paidRewards = GetLeft(server.seasons[0].paidRewards!.Skip(hasTreasure ? 2 : 0)),
                },
            ],
            items = [.. campaign.maps.Take(won)
                .Select((map, index) => new ClientDataTO.CampaignTO.ItemTO { stars = GetMedals(index), mapIds = [map.mapInfo!.mapId] })],
        });
        for (var i = 0; i < campaign.maps.Length; i++)
            SeenVictories.Set(campaign, i, i < seen ? CampaignManager.GetMaxCompletedComplexity(campaign, i) : AIComplexity.Any);
        foreach (var other in CampaignManager.GetCampaignMapInfoGroups()) new CampaignFilms(pictures, other).SkipAll();
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        return new SceneBackground();
    }
}
