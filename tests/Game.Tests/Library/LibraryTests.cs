using Game.Tests.Online;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.HUD;
using VL2.Library;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Library.LibraryCategoryInfo;

namespace Game.Tests.Library;

public sealed class LibraryTests : NewcomerTest
{
    private static SubCategory group => LibraryArticles.all.First().subCategories[0];

    private static string shown
        => WindowSystem.Find<LibraryPopupScreen>()!.FindAllInChildren<TextComponent>().First(text => text.role == TextRole.Heading).text;

    [Fact]
    public void ReadArticlesAreNoLongerNew()
    {
        var others = LibraryArticles.all.SelectMany(category => category.subCategories)
            .SelectMany(group => group.items).Except(group.items).ToArray();
        foreach (var article in others) LibraryArticles.SetRead(article);
        WindowSystem.Show<LibraryScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Assert.Contains("\"New\"", driver.Dump());
        driver.Click("On the march");
        driver.Settle();
        for (var i = 1; i < group.items.Length; i++)
        {
            Assert.True(LibraryArticles.IsRead(group.items[i - 1]));
            Assert.False(LibraryArticles.IsRead(group.items[i]));
            driver.Click("icon/arrow");
            driver.Settle();
        }
        Assert.Contains("\"icon/arrow\" disabled", driver.Dump()); // this is the last article of the group
        WindowSystem.Find<LibraryPopupScreen>()!.HideAtOnce();
        driver.Settle();
        Assert.DoesNotContain("\"New\"", driver.Dump());
    }

    /// <summary>A link can open an article that isn't listed yet. From then on it is listed.</summary>
    [Fact]
    public void ArticlesAreListedOnceTheyMatterOrWereOpened()
    {
        const int level = 46, rating = 48, leagues = 65;
        var chapter = LibraryArticles.all.Single(chapter => chapter.subCategories.Contains(LibraryArticles.FindGroup(rating)));
        var unread = chapter.CountUnread();
        LibraryLinks.Open(rating);
        Assert.Equal("Rating", shown);
        LibraryLinks.Open(level);
        driver.Settle();
        driver.Click("icon/arrow");
        Assert.Equal("Rating", shown); // skips the quests and the market, which aren't listed yet
        Assert.Equal(unread, chapter.CountUnread());
        WindowSystem.Find<LibraryPopupScreen>()!.HideAtOnce();

        Assert.Equal((true, false), (IsSeen(rating), IsSeen(leagues)));
        (ChosenServer.own, server.isOpen) = (server, true); // friends can join, and battles with them don't count
        Assert.Equal((true, true), (IsSeen(rating), IsSeen(leagues)));
        server.isOpen = false;
        player.features.SetData(1L << (int)FeatureId.HeroLeagues);
        Assert.Equal((true, true), (IsSeen(rating), IsSeen(leagues)));

        bool IsSeen(int number) => LibraryArticles.IsOpen(LibraryArticles.FindGroup(number)!.items.Single(article => article.clientId == number));
    }

    [Fact]
    public void LibraryCanBeReadWithGamepad()
    {
        var library = WindowSystem.Show<LibraryScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        driver.PressPad(PadButton.Down);
        driver.PressPad(PadButton.South);
        driver.Settle();
        Assert.Equal("On the march", shown);
        driver.PressPad(PadButton.RightShoulder);
        Assert.Equal("A new roof", shown);
        driver.PressPad(PadButton.East);
        driver.Settle();
        Assert.Same(library, WindowSystem.Current);
        driver.PressPad(PadButton.RightShoulder);
        driver.Settle();
        Assert.DoesNotContain("\"Snowstorm\"", driver.Dump()); // the button leads to the chapter after "New", which doesn't have this article
    }

    [Fact]
    public void PictureStaysVisibleWhileLongArticleScrolls()
    {
        var driver = new Driver(960, 540, 1.6f);
        LibraryPopupScreen.Open(pictures, group, 0);
        driver.Settle();
        var pages = WindowSystem.Find<LibraryPopupScreen>()!.FindInChildren<ScrollComponent>()!;
        var picture = (WindowObject)pages.FindInChildren<PanelComponent>()!.Children[0];
        Assert.True(pages.contentSize.y > pages.size.y);
        foreach (var end in new[] { 1, 0 })
        {
            pages.normalizedPosition = new(0, end);
            driver.Settle();
            var (seen, bounds) = (pages.placeOnStage, picture.placeOnStage);
            Assert.True(bounds.yMin >= seen.yMin && bounds.yMax <= seen.yMax, $"{bounds} in {seen}");
        }
    }

    [Fact]
    public void ArticleRewardCanBeTakenOnce()
    {
        var (gold, waiting) = (player.resources.gold, CountWaiting());
        Assert.True(waiting > 0); // the reward is visible before anything was read
        LibraryPopupScreen.Open(pictures, group, 0);
        driver.Settle();
        WindowSystem.Find<LibraryPopupScreen>()!.HideAtOnce(); // without taking it
        Assert.Equal(waiting, CountWaiting());
        LibraryPopupScreen.Open(pictures, group, 0);
        driver.Settle();
        driver.Click("Take 20");
        driver.Run(3);
        Assert.Equal(gold + 20, player.resources.gold);
        Assert.DoesNotContain("Take 20", driver.Dump());
        WindowSystem.Find<LibraryPopupScreen>()!.HideAtOnce();
        Assert.Equal(waiting - 1, CountWaiting());
    }

    /// <summary>Counts the articles whose reward is visible in their chapter.</summary>
    private int CountWaiting()
    {
        var library = WindowSystem.Show<LibraryScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        driver.Click("Battles");
        driver.Settle();
        var count = library.FindAllInChildren<ImageComponent>()
            .Count(image => image is { description: not null, active: true, picture.isEmpty: false });
        library.HideAtOnce();
        return count;
    }

    [Fact]
    public void ArticleDescribesCardAtPlayersLevel()
    {
        player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Skills, skills = [new() { id = 1, clientId = 1, level = 5 }] });
        var found = LibraryArticles.FindGroup(36)!;
        LibraryPopupScreen.Open(pictures, found, Array.FindIndex(found.items, article => article.clientId == 36));
        driver.Settle();
        Assert.Contains("\"Forced March, level 5\"", driver.Dump());
        Assert.Contains(SkillsManager.GetSkill(1)!.GetLevelInfo(5)!.Describe(), driver.Dump());
    }

    /// <summary>
    /// A battle that is started from an article counts if its campaign map is unlocked. Otherwise it is just for fun, and leads back to the article.
    /// </summary>
    [Theory]
    [InlineData("maps/valley/goose-green", true)]
    [InlineData("maps/valley/toll-gate", false)]
    public void AnArticleCanStartABattle(string map, bool isOpen)
    {
        var found = LibraryArticles.all.SelectMany(category => category.subCategories)
            .First(group => Array.Exists(group.items, article => article.tryOn?.name == map));
        LibraryPopupScreen.Open(pictures, found, Array.FindIndex(found.items, article => article.tryOn?.name == map));
        driver.Settle();
        CompletedBeginnerTasks.Set(FingerTask.Send, isKnown: true);
        driver.Click("Try it");
        driver.Run(3);
        var match = WindowSystem.Find<GameplayScreen>()!;
        Assert.Equal(!match.gameplay.battle.setup.isLesson, CompletedBeginnerTasks.Has(FingerTask.Send)); // a known task would skip the lesson
        Assert.Equal((map, isOpen), (match.gameplay.battle.mapHeader.name, match.gameplay.battle.setup.isCampaign));
        LibraryPopupScreen.Open(pictures, found, 0);
        driver.Settle();
        var article = Assert.IsType<LibraryPopupScreen>(WindowSystem.Current); // above the battle
        // A battle is already running.
        Assert.DoesNotContain(article.FindAllInChildren<ButtonComponent>(), button => button is { active: true, label.text: "Try it" });
        match.QuitToMenu();
        driver.Run(2);
        if (!isOpen) Assert.IsType<LibraryPopupScreen>(WindowSystem.Current);
    }

    [Fact]
    public void LinksLeadToTheirArticlesInOneWindow()
    {
        LibraryLinks.instance.ToString(); // handles links from its first use on
        foreach (var nowhere in new[] { "library://9999", "library://", "library://x", "library://-1", "elsewhere://9" })
            WindowInput.FollowLink(nowhere);
        Assert.False(WindowSystem.IsOpen<LibraryPopupScreen>());
        WindowInput.FollowLink("library://9");
        driver.Settle();
        Assert.Equal("Tower", shown);
        WindowInput.FollowLink("library://12");
        driver.Settle();
        Assert.Equal("Closed ways", shown);
        Assert.Single(WindowSystem.Windows.OfType<LibraryPopupScreen>());
    }
}
