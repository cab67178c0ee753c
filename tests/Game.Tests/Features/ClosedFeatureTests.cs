using Game.Tests.Online;
using Server.People;
using Stage.Texts;
using Stage.Windows;
using VL2.Campaign;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Heroes;
using VL2.Library;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using VL2.Tutorials;
using VL2.UI;

namespace Game.Tests.Features;

/// <summary>Tests for a server whose owner has closed some features for good.</summary>
public sealed class ClosedFeatureTests : NewcomerTest
{
    /// <summary>A trophy for a deed. Deeds appear together with the feasts.</summary>
    private const int WoodenSword = 5;

    /// <summary>Trophies that need the season and the hero leagues.</summary>
    private const int Sunflower = 16, Rosette = 19;

    /// <summary>Articles in the library.</summary>
    private const int Rating = 48, HeroLeagues = 65;

    public ClosedFeatureTests() => FirstStartManager.instance.Initialize(null);

    /// <summary>Many things appear together with a feature, but don't need it.</summary>
    [Theory]
    [InlineData(39, false)]
    [InlineData(40, true)]
    public void ClosedFeaturesDontHideOtherContentForever(int battles, bool isInSight)
    {
        server.Change(player.serverUserId, person => person.trophies = [new() { id = Rosette }]);
        Close(battles, open: [FeatureId.Quests, FeatureId.Shop]);
        var wardrobe = ShopSection.all.Single(section => section.place == MarketSection.Skins);
        Assert.Equal((isInSight, isInSight, isInSight), (player.knowsAchievements, player.knowsRating, wardrobe.GetProducts().Any()));
        Assert.Equal((isInSight, isInSight), (player.knowsOwnPage, player.knowsLibrary));
        int[] trophies = [.. ProfileThings.all.Select(trophy => trophy.clientId)];
        Assert.Equal((isInSight, isInSight, false), (trophies.Contains(WoodenSword), trophies.Contains(Rosette), trophies.Contains(Sunflower)));
        int[] articles = [.. DatabaseManager.GetFiltered<ArticleInfo>(LibraryArticles.IsOpen).Select(article => article.clientId)];
        Assert.Equal((isInSight, false), (articles.Contains(Rating), articles.Contains(HeroLeagues)));
        Assert.Equal(isInSight, !GameResourcesManager.Get(GiftType.MetaQuestDailyTokens).isTooEarly);
        Assert.Equal(isInSight, !FirstStartManager.needsOnlyCampaign);
        var heroes = new HeroesGridComponent(pictures, portraitSize: 60, hasWords: false);
        heroes.SetInfo(offered: null, available: null);
        Assert.Equal(isInSight, heroes.FindInChildren<HeroPortraitComponent>(face => face.active && !HeroesManager.HasJoined(face.hero)) != null);
        Assert.DoesNotContain(ShopSection.all, section => section.place is MarketSection.Gear or MarketSection.Passes && section.GetProducts().Any());
    }

    [Theory]
    [InlineData(FeatureId.Domination)]
    [InlineData(FeatureId.KingOfTheHill)]
    [InlineData(FeatureId.FourPlayers)]
    public void EachOtherKindOfBattleCanBeChosenAsSoonAsItOpens(FeatureId kind)
    {
        Close(battles: 1);
        Assert.True(FirstStartManager.needsOnlyCampaign);
        OpenFromStart(kind);
        Assert.False(FirstStartManager.needsOnlyCampaign);
    }

    /// <summary>They also pay for frames and passes.</summary>
    [Theory]
    [InlineData(39, true)]
    [InlineData(40, false)]
    public void GemsAppearEvenIfShopStaysClosed(int battles, bool isTooEarly)
    {
        Close(battles);
        Assert.Equal(isTooEarly, GameResourcesManager.IsTooEarly(new CostResources(gold: 0, gems: 5).ToCostArray()));
    }

    /// <summary>Battles would announce rewards that nobody can take.</summary>
    [Fact]
    public void AchievementsStayHiddenWithoutThePageOfQuests()
    {
        Close(battles: 60, open: [FeatureId.Events]);
        Assert.False(player.knowsAchievements);
        Assert.DoesNotContain(ProfileThings.all, trophy => trophy.clientId == WoodenSword);
    }

    /// <summary>Players would read that they have to fight a billion battles.</summary>
    [Fact]
    public void BattleSelectionHidesClosedKinds()
    {
        Close(battles: 60);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        driver.Click("Kind of battle");
        driver.Settle();
        Assert.Contains("Duel", driver.Dump());
        Assert.DoesNotMatch("Beacons|King of the hill|Four at once|Upside down|Battles to go", driver.Dump());
    }

    /// <summary>Events can lead to the page, because it also has their quests.</summary>
    [Fact]
    public void ClosedQuestsPageDoesntAskForBattles()
    {
        Close(battles: 60);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        HomeScreen.current!.Open(HomeScreen.Quests);
        driver.Settle();
        Assert.DoesNotContain("To battle", driver.Dump());
    }

    [Fact]
    public void TextsOfOtherPagesDontMentionWhatIsClosed()
    {
        string[] keys = ["Bag|Nothing", "Currency|GemsText", "Season|PassText", "Feature|Gear|Open"];
        Close(battles: 60, open: [FeatureId.Gear, FeatureId.Season]);
        Assert.All(keys, key => Assert.DoesNotMatch("market|quests", Localization.Get(key)));
        OpenFromStart();
        Assert.All(keys, key => Assert.Matches("market|quests", Localization.Get(key)));
    }

    /// <summary>The market's draws are bought there, and the server refuses them. Only rewards of a server's owner are gear alone.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MoreGearIsOnlyOfferedIfShopOpens(bool opens)
    {
        Close(battles: 60, open: [FeatureId.Gear, .. opens ? [FeatureId.Shop] : Array.Empty<FeatureId>()]);
        ChestsManager.OpenChestCustom([new() { slots = [CraftManager.MakeCargo(GiftType.HeroInventoryItem, 10033, 1)] }]);
        driver.WaitUntil(WindowSystem.IsOpen<OpenChestScreen>);
        driver.Run(5);
        Assert.Equal(opens, driver.Dump().Contains("Once more"));
    }

    /// <summary>Players can look at gear that they have never had, for example in another player's bag.</summary>
    [Theory]
    [InlineData(FeatureId.Shop, false, "Gear parcels at the market")]
    [InlineData(FeatureId.Forge, true, "The smith makes such artifacts")]
    public void GearIsOnlySaidToComeFromPlacesThatOpen(FeatureId place, bool isArtifact, string words)
    {
        var piece = HeroInventoryManager.gear.all
            .First(item => isArtifact ? item is ArtifactInfo { slotType: not ArtifactSlotType.None } : item.weight > 0);
        foreach (var opens in new[] { false, true })
        {
            Close(battles: 60, open: [FeatureId.Gear]);
            if (opens) OpenFromStart(place);
            WindowSystem.Show<HeroInventoryDisassembleScreen>(screen => screen.OnParametersPass(piece));
            driver.Run(1);
            Assert.Equal(opens, driver.Dump().Contains(words));
            WindowSystem.Current!.Hide();
            driver.Run(1);
        }
    }

    /// <summary>The server refuses both where gear is closed. Such gear comes from rewards of a server's owner, or is older.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WonGearCanOnlyBeMergedOrTakenApartIfGearOpens(bool opens)
    {
        const int sword = 10033;
        server.Change(player.serverUserId, person => person.gear[sword] = 1);
        Close(battles: 60, open: opens ? [FeatureId.Gear] : []);
        ChestsManager.OpenChestCustom([new() { slots = [CraftManager.MakeCargo(GiftType.HeroInventoryItem, sword, 1)] }]);
        driver.WaitUntil(WindowSystem.IsOpen<OpenChestScreen>);
        driver.Run(5);
        Assert.Equal(opens, driver.Dump().Contains("Merge or take apart"));
        HeroInventoryDisassembleScreen.Open(HeroInventoryManager.Find(sword)!, onUsed: () => { });
        driver.Settle();
        Assert.Equal(opens, driver.Dump().Contains("Take apart"));
    }

    /// <summary>The merchant would sell it for less, but belongs to the market.</summary>
    [Fact]
    public void TreasureOfLandIsSoldEvenIfShopIsClosed()
    {
        var (land, merchant) = (CampaignManager.GetCampaignMapInfoGroups().First(), server.economy.merchant);
        (merchant.firstDay, merchant.stays) = (1, merchant.everyDays);
        server.Change(player.serverUserId, person =>
        {
            person.balance[Currency.Gems] = 1000;
            person.merchant = new() { number = merchant.FindVisit(person.today.number), bargains = [CampaignTreasureShelf.GetId(land.groupId)] };
        });
        Close(battles: 60);
        var button = new CostButtonComponent();
        button.SetInfo(new CampaignRewards(land).treasurePrice);
        new CampaignRewards(land).BuyTreasure(button);
        driver.Run(1);
        Assert.True(new CampaignRewards(land).hasTreasure, driver.Dump());
    }

    /// <summary>Otherwise they wait at the market.</summary>
    [Fact]
    public void WelcomeGiftOpensByItselfIfShopIsClosed()
    {
        WelcomeGiftNotifier.instance.InitializeAfterAuth(null);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Close(battles: 1);
        driver.WaitUntil(WindowSystem.IsOpen<WelcomePopupScreen>);
    }

    /// <param name="open">The features that open as usual.</param>
    private void Close(int battles, params FeatureId[] open)
    {
        foreach (var feature in server.economy.start.features.Where(feature => !open.Contains(feature.name)))
            (feature.matches, feature.earlier) = (1_000_000_000, null);
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = battles, wins = battles });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }
}
