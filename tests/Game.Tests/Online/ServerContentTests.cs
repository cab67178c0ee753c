using Game.Tests.Accounts;
using Game.Tests.Starter;
using KX.Content;
using KX.Engine;
using Server.People;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI.Popups;
using VL2.Views.Ground;

namespace Game.Tests.Online;

/// <summary>A player visits a server whose owner has modified the game, and goes home again.</summary>
public sealed class ServerContentTests : StartTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("velmora-content-").FullName;

    /// <summary>The folder in which the game caches the content of such servers.</summary>
    private readonly string kept = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "Servers")).FullName;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
        Directory.Delete(kept, recursive: true); // otherwise the next test with a server of this name would start with this content, and then restart
    }

    [Fact]
    public void OwnersContentAppliesOnlyOnTheirServer()
    {
        Start();
        WaitForMenu();
        var (usual, rules) = (Look(), RulesHash.Current);

        Write("texts/en.json", """{ "Marshal|Name": "Old Barrel", "Hill|Name": "Our hill" }""");
        Write("data/skills/hail.json", """{ "levels.0.skill.skillDescription.cost": 5 }""");
        Write("data/maps/our-hill.json", """
            { "like": "maps/three-wells", "id": 90001, "mapId": 901, "title": "Hill|Name", "mapData.frontObjectSource": "scenery/our-hill" }
            """);
        Write("data/scenery/our-hill.json", """{ "like": "scenery/three-wells", "seed": 5 }"""); // servers themselves don't need this file
        Write("economy/quests.json", """{ "daily.rewards.0.gold": 777 }""");
        using var castle = new InProcessServer { content = ServerContent.Find(folder) };
        Move(new("http://castle"), castle);
        Assert.Equal(("Old Barrel", 5, "Our hill"), Look());
        Assert.Equal((777, 20), (castle.economy.quests.daily.rewards[0].CountOf<Gold>(), server.economy.quests.daily.rewards[0].CountOf<Gold>()));
        Assert.Equal(5, ((MapScenery)MatchRecords.Load(FreePlayMaps.all.First(map => map.mapId == 901)).frontObjectSource!).seed);
        Assert.NotEqual(rules, RulesHash.Current);
        PlayWithAFriend(castle);
        castle.interrupt = path => path == "v/content" ? "what is known needn't come again" : null;
        Restart();
        Assert.Equal("Old Barrel", Look().hero);

        Move(null, server);
        Assert.Equal((usual, rules), (Look(), RulesHash.Current));
    }

    /// <summary>With other rules than everybody else on that server they could play with nobody.</summary>
    [Fact]
    public void ServerContentIsUsedEvenIfItCantBeSaved()
    {
        Start();
        WaitForMenu();
        Directory.CreateDirectory(Path.Combine(kept, "castle.zip")); // a folder, so that no file can be written there
        Write("texts/en.json", """{ "Marshal|Name": "Old Barrel" }""");
        using var castle = new InProcessServer { content = ServerContent.Find(folder) };
        Move(new("http://castle"), castle);
        Assert.Equal("Old Barrel", Look().hero);
    }

    [Fact]
    public void BrokenServerContentStillOffersHomeServer()
    {
        Write("texts/en.json", """{ "Marshal|Name": "Old Barrel" }""");
        using var castle = new InProcessServer { content = ServerContent.Find(folder) };
        HttpSender.Use(castle);
        ChosenServer.address = new("http://castle");
        File.WriteAllBytes(Path.Combine(kept, "castle.zip"), castle.content!.Pack());
        SplashLoaderTests.Fragile.isBroken = true;
        SplashLoaderTests.Fragile.Register(false);
        Start();
        driver.WaitUntil(WindowSystem.IsOpen<ConfirmationPopupScreen>);
        SplashLoaderTests.Fragile.isBroken = false;
        Assert.Equal("Old Barrel", Look().hero);
        HttpSender.Use(server);
        driver.Click("To my place");
        WaitForMenu();
        Assert.Equal("Marshal", Look().hero);
    }

    /// <summary>A malicious server names everything like the way home. Its texts may have been cached before there was a check.</summary>
    [Fact]
    public void ServersCantChangeTextsAboutServersAndLinks()
    {
        const string Home = "To my place";
        var lies = Localization.keys.Where(key => key.Split('|')[0] is not ("Number" or "Links")).ToDictionary(key => key, _ => Home);
        Write("texts/en.json", JSON.Serialize(lies));
        ChosenServer.address = new("http://castle");
        File.WriteAllBytes(Path.Combine(kept, "castle.zip"), ServerContent.Find(folder)!.Pack());
        ServerContentDownloader.Begin();
        Assert.Equal(Home, Localization.Get("Marshal|Name"));

        WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(new() { code = ErrorCode.INTERNAL_ERROR }, onStart: true));
        driver.Settle();
        Assert.Single(WindowSystem.Current!.FindAllInChildren<ButtonComponent>(), button => button.isActiveInTree && button.label.text == Home);
        WebLink.Follow("https://example.org/trap");
        driver.Settle();
        Assert.DoesNotContain(WindowSystem.Current!.FindAllInChildren<Label>(), label => label.text == Home);
        Assert.Contains("https://example.org/trap", driver.Dump());
    }

    /// <returns>The name of a hero, the cost of a card in battles, and the name of a map that the game itself doesn't have.</returns>
    private static (string hero, int card, string? map) Look()
    {
        var cost = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(card => card.clientId == 13)!.levels![0]!.skill!.skillDescription!.cost;
        var map = FreePlayMaps.all.FirstOrDefault(map => map.mapId == 901);
        return (Localization.Get("Marshal|Name"), (int)cost, map == null ? null : Localization.Get(map.title));
    }

    private void Move(Uri? address, InProcessServer to)
    {
        HttpSender.Use(to);
        MatchConnectionManager.OpenConnection = () => new LocalConnection(to.Accept, ConnectionClock.GetMonotonicTime);
        ChosenServer.address = address;
        Restart();
    }

    private void PlayWithAFriend(InProcessServer castle)
    {
        var friend = new LocalConnection(castle.Accept, ConnectionClock.GetMonotonicTime);
        friend.Connect(new("", 0, castle.EnterFriend()));
        friend.SendData(new(MessageName.Match, JSON.Serialize(MatchRequests.PrepareMatching())));
        OnlinePlay.Search(GameContent.pictures, MatchRequests.PrepareMatching());
        driver.WaitUntil(() =>
        {
            while (friend.TryReceive(out var message, out _))
                if (message.func == MessageName.onReadyToCountdown) friend.SendData(new(MessageName.Ready));
                else if (message.func == MessageName.onReady)
                    friend.SendData(new(MessageName.SetProgress, JSON.Serialize(new SetProgressData { value = 1, completed = true })));
            return WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 };
        });
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        Assert.All(battle.setup.matchingResult.connectedPlayers, player => Assert.False(player.isBot));
        WindowSystem.HideAll(atOnce: true);
    }

    private void Write(string name, string text)
    {
        var file = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
