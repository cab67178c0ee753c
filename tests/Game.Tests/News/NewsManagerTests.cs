using Game.Tests.Online;
using KX.Content;
using KX.Engine;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Menu;
using VL2.News;
using VL2.Notifications;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace Game.Tests.News;

public sealed class NewsManagerTests : NewcomerTest
{
    private readonly List<Uri> pages = [];

    public NewsManagerTests()
    {
        Application.UrlRequested += pages.Add;
        player.SetInfo(new() { userId = player.serverUserId, name = "Ann", createTs = 1000 });
        NewsManager.instance.InitializeAfterAuth(null);
    }

    public override void Dispose()
    {
        Application.UrlRequested -= pages.Add;
        base.Dispose();
    }

    [Fact]
    public void ReadNewsAreNotCountedAsUnread()
    {
        Receive(Message("Old", time: -200_000_000), Message("Second", time: 999), Message("First", time: 3000));
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Assert.Contains("\"icon/letter\" (2)", driver.Dump()); // one letter is days older than the account, the other came just before it
        driver.Click("icon/letter");
        driver.Settle();
        driver.Click("First");
        driver.Settle();
        Assert.Equal(0, NewsManager.instance.unreadCount);
    }

    /// <summary>A new version is no news to players who join on its day.</summary>
    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(false, 3_600_000, 1)]
    [InlineData(true, 0, 1)]
    public void NewPlayersGetNoOlderNews(bool isOwners, long time, int unread)
    {
        const long Midnight = 1_799_971_200_000, Morning = Midnight + 8 * 3_600_000;
        player.SetInfo(new() { userId = player.serverUserId, name = "Ann", createTs = Morning });
        var message = Message("New version", Midnight + 999 + time);
        message.isCommunity = isOwners;
        Receive(message);
        Assert.Equal(unread, NewsManager.instance.unreadCount);
    }

    /// <summary>The owner of a server can write to everybody about anything.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NewsOfAFeatureComesWhenThePlayerHasIt(bool isOwners)
    {
        const long Day = 24 * 3_600_000;
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        var message = Message("Eight leagues", player.createTs + 2 * Day);
        (message.customAction, message.isCommunity) = ("heroLeagues", isOwners);
        Receive(message);
        Assert.Equal(isOwners, NewsManager.instance.news.Length > 0);
        OpenFromStart(FeatureId.PlayerLevel);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Assert.Equal(isOwners, driver.Dump().Contains("icon/letter")); // the button would lead to an empty page
        OpenFromStart(FeatureId.HeroLeagues);
        Assert.Single(NewsManager.instance.news);
    }

    [Fact]
    public void NewestNewsIsAnnouncedOnceAndCanBeOpened()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Receive(Message("First", time: 3000), Message("Second", time: 2000));
        Assert.Contains("News: First", Look());
        driver.Click(WindowSystem.Find<NotificationScreen>()!);
        driver.Settle();
        Assert.IsType<NewsScreen>(WindowSystem.Current);
        Assert.Equal(1, NewsManager.instance.unreadCount);
        WindowSystem.Find<NewsScreen>()!.Hide();
        driver.Settle();
        NewsManager.instance.InitializeAfterAuth(null); // as after a restart
        Wait(10);
        Assert.DoesNotContain("News: ", Look());

        string Look()
        {
            NotificationsManager.instance.UpdateTick(0);
            driver.Run(1);
            return driver.Dump();
        }
    }

    /// <summary>Otherwise letters that nearly fit would shrink everything. After a long letter the next one must be visible, too.</summary>
    [Fact]
    public void PageKeepsItsSizeForEveryNewsItem()
    {
        int[] lengths = [40, 12, 7, 8, 9];
        var letters = Array.ConvertAll(lengths, lines => Message($"Letter {lines}", time: 3000 + lines));
        foreach (var (letter, lines) in letters.Zip(lengths)) letter.text = string.Concat(Enumerable.Repeat("Line\n", lines));
        Receive(letters);
        WindowSystem.Show<NewsScreen>();
        driver.Settle();
        var width = Find("Letter 12").placeOnStage.width;
        foreach (var letter in letters)
        {
            driver.Click(Find(letter.header!));
            driver.Settle();
            Assert.Equal(width, Find("Letter 12").placeOnStage.width);
            var title = WindowSystem.Current!.FindAllInChildren<TextComponent>().First(text => text.text == letter.header);
            Assert.InRange(title.placeOnStage.yMax, 0, WindowSystem.screen.height);
        }

        static ButtonComponent Find(string header)
            => WindowSystem.Current!.FindAllInChildren<ButtonComponent>().Single(item => item.description == $"button \"{header}\"");
    }

    [Fact]
    public void FailedNewsRequestIsRepeatedLater()
    {
        server.interrupt = path => path == "v/news/get" ? """{"error":{"code":2}}""" : null;
        Wait(10);
        server.interrupt = _ => null;
        Wait(10);
        Assert.Empty(NewsManager.instance.news);
        Wait(60);
        Assert.NotEmpty(NewsManager.instance.news);
    }

    [Theory]
    [InlineData("2024-12-24T00:00Z")]
    [InlineData("2024-12-24T23:59Z")]
    public void NewsDateDoesntDependOnTimeZone(string date)
    {
        Receive(Message("Cup", DateTimeOffset.Parse(date).ToUnixTimeMilliseconds()));
        WindowSystem.Show<NewsScreen>();
        driver.Settle();
        Assert.Contains("24\u00a0December 2024", driver.Dump());
    }

    [Fact]
    public void NewsAreRefreshedAfterStandby()
    {
        var message = Message("Soup at ten", time: 3000);
        message.eventSecs = 9 * 3600;
        Receive(message);
        driver.stage.Step(0.25f, realSeconds: 8 * 3600); // the machine was in standby
        Assert.InRange(NewsManager.instance.GetSecondsLeft(message), 3500, 3600);
        Receive(Message("It was good", time: 4000));
        Assert.Equal("It was good", NewsManager.instance.news[0].header);
    }

    /// <summary>News come from third parties, who could hide where a link leads.</summary>
    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("steam://run/1", false)]
    [InlineData("example.org", false)]
    public void OnlyWebLinksOpenAndOnlyAfterConfirmation(string address, bool isPage)
    {
        Receive(Message("Cup", time: 3000, address));
        WindowSystem.Show<NewsScreen>();
        driver.Settle();
        Assert.Equal(isPage, driver.Dump().Contains("Read more"));
        WebLink.Follow(address);
        driver.Settle();
        Assert.Empty(pages);
        if (!isPage) return;
        Assert.Contains(address, driver.Dump());
        driver.Click("Open it");
        Assert.Equal([new Uri(address)], pages);
    }

    [Theory]
    [InlineData("trophies", true)]
    [InlineData("hero/1", true)]
    [InlineData("hero/999", false)]
    [InlineData("hero", false)]
    [InlineData("season", false)] // newcomers don't have a season yet
    [InlineData("the moon", false)]
    public void NewsLinkOnlyToAvailablePagesOfTheGame(string place, bool isOpen)
    {
        var message = Message("Something for the shelf", time: 3000);
        message.customAction = place;
        Receive(message);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Show<NewsScreen>();
        driver.Settle();
        Assert.Equal(isOpen, driver.Dump().Contains("Take me there"));
        if (!isOpen) return;
        driver.Click("Take me there");
        driver.Settle();
        Assert.IsNotType<NewsScreen>(WindowSystem.Current);
    }

    /// <summary>Only the server's owner knows where its players meet.</summary>
    [Fact]
    public void ServerCanSetItsOwnCommunityAndSupportLinks()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            Directory.CreateDirectory(Path.Combine(folder.FullName, "texts"));
            File.WriteAllText(Path.Combine(folder.FullName, "texts", "en.json"),
                """{ "Links|TELEGRAM": "https://example.org/us", "Links|SUPPORT": "help@example.org" }""");
            File.WriteAllText(Path.Combine(folder.FullName, "texts", "ru.json"), """{ "QQ|GroupNumber": "12345" }""");
            Localization.Load(ContentFolder.Of("texts"), "en", ServerContent.Find(folder.FullName));
            WindowSystem.Show<NewsScreen>();
            driver.Settle();
            Assert.DoesNotContain("Discord", driver.Dump());
            driver.Click("QQ: 12345"); // this one has a name only in another language
            Assert.Equal("12345", Clipboard.text);
            driver.Click("Telegram");
            driver.Settle();
            driver.Click("Open it");
            Assert.Equal([new Uri("https://example.org/us")], pages);

            SupportContact.Ask("out of ink&cc=eve@example.org"); // text in a report can't change the recipient of the letter
            driver.Settle();
            driver.Click("Write it");
            Assert.StartsWith("mailto:help@example.org?subject=", pages[1].AbsoluteUri);
            Assert.EndsWith("out%20of%20ink%26cc%3Deve%40example.org", pages[1].AbsoluteUri);
        }
        finally
        {
            Localization.Load(ContentFolder.Of("texts"));
            folder.Delete(recursive: true);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyOpeningOfRewardedNewsLinksIsReportedToServer(bool bringsReward)
    {
        var message = Message("Tell us", time: 3000, "https://example.org/");
        message.bringsReward = bringsReward;
        Receive(message);
        WindowSystem.Show<NewsScreen>();
        driver.Settle();
        driver.Click("Read more");
        driver.Settle();
        server.received.Clear();
        driver.Click("Open it");
        driver.Run(1);
        Assert.Equal(bringsReward, server.received.Any(call => call.Contains("\"id\":3000")));
    }

    private static NewsResponseItemTO Message(string header, long time, string link = "")
        => new() { createTs = time, header = header, text = "", imagePath = "../../secret", showMoreLink = link };

    private void Receive(params NewsResponseItemTO[] items)
    {
        server.interrupt = path => path == "v/news/get" ? JSON.Serialize(new ResponseData<NewsResponseTO> { data = new() { items = items } }) : null;
        Wait(1);
    }

    private void Wait(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.5f)
        {
            NewsManager.instance.UpdateTick(0);
            driver.Run(0.5f);
        }
    }
}
