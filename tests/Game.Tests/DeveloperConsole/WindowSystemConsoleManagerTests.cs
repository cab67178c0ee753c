using KX.Engine;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.DeveloperConsole;
using VL2.Gallery;
using VL2.Gameplay.Scripts;
using VL2.MapEditor;
using VL2.Matches;
using VL2.Menu;
using VL2.Packs;
using VL2.UI.Popups;
using static VL2.Database.RaceInfo;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.DeveloperConsole;

/// <summary>Tests for console commands as developers type them.</summary>
public sealed class WindowSystemConsoleManagerTests : IDisposable
{
    private readonly Driver driver = new();

    public WindowSystemConsoleManagerTests() => Application.isDeveloper = true;

    private static string file => Path.Combine(DataFolder.Path, "binds.xml");

    private static string record => Path.Combine(DataFolder.Path, "Match.json");

    private static string localFile => Path.Combine(DataFolder.Path, "local.binds.xml");

    private static string presets => Path.Combine(DataFolder.Path, "console.xml");

    public void Dispose()
    {
        File.Delete(presets);
        Application.isDeveloper = false;
        Frame.TimeScale = 1;
        File.Delete(file);
        File.Delete(localFile);
        File.Delete(record);
    }

    [Fact]
    public void PlayersHaveNoConsole()
    {
        Application.isDeveloper = false;
        Open();
        Assert.DoesNotContain("ConsoleScreen", driver.Dump());
    }

    [Theory]
    [InlineData("VERSION", "Module `VERSION` not found")]
    [InlineData("version", "Product version")]
    [InlineData("  TIME   set 2 ", null, 2)]
    [InlineData("time set", "parameters length = 0 (Required length 1)")]
    [InlineData("time set soon", "`soon` can't be <time>")]
    [InlineData("time set NaN", "can run from 0")]
    [InlineData("time sit 2", "Module `time` has no method `sit`.")]
    [InlineData("bind export ../../evil", "can't be the name of a file")]
    [InlineData("maploader load nowhere", "there is no `nowhere`")]
    [InlineData("memory endsample", "No sample has begun")]
    [InlineData("replay rewind 100 true", "You have to be in replay mode")]
    [InlineData("match disconnect", "No server leads a match here")]
    [InlineData("match delay -1", "A message can wait for 0 to 5000 milliseconds")]
    [InlineData("match savestate", "No match of this machine is being played")]
    [InlineData("lesson list", "No lesson is at work")]
    [InlineData("script list", "No script is at work")]
    public void ACommandRunsOrSaysWhyNot(string line, string? answer, float timeScale = 1)
    {
        Open();
        Write(line);
        if (answer != null) Assert.Contains(answer, driver.Dump());
        Assert.Equal(timeScale, Frame.TimeScale);
    }

    [Fact]
    public void TabCompletesCommandsAndArrowsShowHistory()
    {
        Open();
        driver.Type("ti");
        driver.Key(Key.Tab);
        driver.Type("g");
        driver.Key(Key.Tab);
        Assert.Contains("input \"time get \"", driver.Dump());
        driver.Key(Key.Enter);
        Write("version");
        foreach (var _ in new int[3]) driver.Key(Key.Up); // it stops at the first command
        Assert.Contains("input \"time get \"", driver.Dump());
        driver.Key(Key.Down);
        Assert.Contains("input \"version\"", driver.Dump());
    }

    /// <summary>A command that runs itself still ends, and a damaged file doesn't keep the game from starting.</summary>
    [Fact]
    public void AutostartCommandsRunAtNextStart()
    {
        Open();
        foreach (var line in new[] { "bind begin Fast", "time set 3", "b end", "bind autostart fast", "bind export binds" }) Write(line);
        File.WriteAllText(file, File.ReadAllText(file).Replace("</commands>", "<string>bind play FAST</string></commands>"));
        Frame.TimeScale = 1;

        GameReset.Kill();
        Open();
        Assert.Equal(3, Frame.TimeScale);
        Assert.Contains("is being played already", driver.Dump());

        File.Move(file, localFile);
        File.WriteAllText(file, "<Data><items>");
        Frame.TimeScale = 1;
        GameReset.Kill();
        Open();
        Assert.Contains("These are no commands", driver.Dump());
        Assert.Equal(3, Frame.TimeScale);
    }

    [Fact]
    public void CommandPresetsOfFileHaveButtons()
    {
        File.WriteAllText(presets, "<Data><items><Item><name>Hurry</name><commands><string>time set 3</string></commands></Item></items></Data>");
        Open();
        Write("console clear"); // removes only custom presets, not those of the file
        driver.Key(Key.Escape);
        PressOpeningKey();
        driver.Find("Hurry");
    }

    [Fact]
    public void MapWatchCommandStartsBattleOfBots()
    {
        Open("screens/main");
        Write("map watch two-fords");
        driver.Key(Key.Escape); // closes the console
        driver.Settle();
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        driver.Run(30);
        Assert.All(battle.players.players, player => Assert.True(battle.gameplay.points.Count(point => point.owner == player) > 1));
        driver.Key(Key.Escape);
        driver.Settle();
        driver.Click("Stop watching");
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    [Fact]
    public void MapCommandsLoadMatchStepByStep()
    {
        Open("screens/main");
        foreach (var line in new[] { "uiws hide mainscreen", "map steps true", "map load two-fords", "map next" }) Write(line);
        Assert.Contains("Screen not found", driver.Dump()); // there would be no way back to it
        Assert.Null(WindowSystem.Find<GameplayScreen>());
        foreach (var line in new[] { "map next", "map steps false" }) Write(line);
        Assert.Contains("map steps false", driver.Dump()); // the console keeps the keyboard when the match opens
        driver.Settle();
        Assert.Equal("maps/two-fords", WindowSystem.Find<GameplayScreen>()?.gameplay.battle.mapHeader.name);
    }

    /// <summary>Commands that run at every start do so before the menu exists.</summary>
    [Fact]
    public void MapEditCommandWaitsForMainMenu()
    {
        Open();
        DatabaseManager.LoadIfNeeded();
        Write("map edit valley/goose-green"); // a map that players see only in the campaign
        Assert.Null(WindowSystem.Find<EditorHUDScreen>());
        Scene.Find("screens/main")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        Assert.True(WindowSystem.Find<EditorHUDScreen>()?.edited.state.header.isForFreePlay);
    }

    /// <summary>The command for the game speed also changes the speed of a local match.</summary>
    [Fact]
    public void TagsListShowsHiddenMatchNumbers()
    {
        Open("screens/menu");
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        var home = battle.gameplay.points.Find(point => point.owner == battle.players.players[0])!;
        home.garrison.Go(battle.gameplay.points.Find(point => point.owner != home.owner && home.garrison.HasWayTo(point))!, 5);
        Write("tags list");
        Assert.Matches("No: \\d+  Owner: \\w+  Level: \\d+  Def: [\\d.]+  Units: \\d+ of \\d+  Recruits: [\\d.]+", driver.Dump());
        Assert.Matches("Blow: Player\\d [\\d.]+/[\\d.]+=[\\d.]+", driver.Dump());
        Write("time set 2");
        Assert.Equal(2, battle.clock.timeScale);
    }

    [Fact]
    public void MatchStateCanBeChangedSavedAndRestored()
    {
        Open("screens/menu");
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        var building = battle.gameplay.points[1];
        var (soldiers, owner) = (building.garrison.value, building.owner);
        string[] lines = ["match loadstate", "match savestate", "set owner 1 player2", "set units 1 77", "set level 1 3", "set energy 30"];
        foreach (var line in lines) Write(line);
        Assert.Contains("No moment of this match is remembered", driver.Dump());
        Assert.Equal((battle.players.GetByColor(PlayerColor.Player2), 77, 3), (building.owner, building.garrison.value, building.level));
        Assert.Equal(30, battle.players.localPlayers[0].energy.skillEnergy);
        Write("match record");
        Assert.Equal(4, ReplayData.Parse(File.ReadAllText(record)).commands.Count);
        Write("match loadstate");
        Assert.Equal((owner, soldiers), (building.owner, building.garrison.value));
    }

    [Fact]
    public void BotsCommandsShowPlansAndDisableBots()
    {
        Open("screens/menu");
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        var bot = battle.players.players[1];
        Write("bots plans player2");
        Assert.Contains("Player2 has no plans", driver.Dump());
        battle.Start();
        for (var tick = 0; tick < 2000; tick++) battle.AdvanceTick();
        Write("bots plans player2");
        Assert.Matches("Attack \\d+\\s+rank -?\\d+\\s+needs \\d+", driver.Dump());
        Write("bots plans player8");
        Assert.Contains("Player8 is no computer player here", driver.Dump());
        foreach (var isAsleep in new[] { true, false })
        {
            Write($"bots sleep {isAsleep}");
            Assert.Equal(isAsleep, bot.values.orders.isDisabled);
        }
    }

    [Fact]
    public void MapPackMemoryIsShownAndCanBeUnloaded()
    {
        Open("screens/main");
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.id, map.mapId) = (123_456, 123_456);
        var given = DatabaseManager.instance.packs.Add(new MapPack(RecordWriter.Write(map), []).ToBytes());
        Write("ab printactivesize true");
        Assert.Matches($"{given.name} ~~~ \\[[\\d.]+ KB\\]", driver.Dump());
        Write($"ab unload {given.name}");
        Assert.DoesNotContain(given, DatabaseManager.instance.packs.inUse);
    }

    private void Write(string line)
    {
        driver.Type(line);
        driver.Key(Key.Enter);
    }

    /// <summary>Opens the console with its key, after a start of the game.</summary>
    private void Open(string? scene = null)
    {
        foreach (var window in WindowSystem.Windows.ToArray()) window.HideAtOnce();
        driver.Run();
        Registry.Register(false);
        WindowSystemConsoleManager.Register(false);
        for (var steps = WindowSystemConsoleManager.instance.InitializeAfterAuth(null); steps.MoveNext();) { }
        if (scene != null) Scene.Find(scene)!.Open(driver.stage, GameContent.Load());
        else WindowSystem.Show<InfoScreen>(box => box.OnParametersPass("Common|Ok")); // keys need a window, or an overlay above it
        PressOpeningKey();
    }

    private void PressOpeningKey()
    {
        driver.Settle();
        driver.stage.Post(new(InputKind.KeyDown) { key = Key.Backquote });
        driver.stage.Step(1 / 60f);
        Registry.UpdateTick(1 / 60f);
        driver.stage.End();
        driver.Send(new(InputKind.KeyUp) { key = Key.Backquote });
        driver.Settle();
    }
}
