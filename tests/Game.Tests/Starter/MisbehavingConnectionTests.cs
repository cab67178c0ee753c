using KX.Engine;
using Server.Battles;
using Server.Tests;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Starter;
using VL2.UI.Popups;
using VL2.User;

namespace Game.Tests.Starter;

/// <summary>The server answers requests correctly, but sends random messages on the connection.</summary>
public sealed class MisbehavingConnectionTests : ForeignServerTest
{
    /// <summary>Seconds per frame, as on a slow machine. With more frames the test would take three times as long.</summary>
    private const float FrameTime = 1 / 20f;

    /// <summary>Seconds between two presses. After a film the game ignores faster ones.</summary>
    private const float Pause = 0.8f;

    /// <summary>Seconds within which the way home must be found. After a request for a room the game can wait for 30 of them.</summary>
    private const float LongestWay = 40;

    /// <summary>Milliseconds of processor time on a slow machine.</summary>
    private const double LongestFrame = 5000;

    private const int MostWindows = 12, Presses = 15;

    /// <summary>The buttons that lead out of a battle's menu and its questions.</summary>
    private static readonly string[] waysOut =
        ["Home", "To the maps", "To your friends", "To the map", "To the library", "Stop watching", "Go on drawing", "Give up", "Leave"];

    /// <summary>What the player may be doing.</summary>
    private static readonly Action[] deeds =
    [
        () => { },
        CustomRoomScreen.Open,
        () => OnlinePlay.Search(GameContent.pictures, MatchRequests.PrepareMatching()),
        () => MatchLauncher.Try(GameContent.pictures, DatabaseManager.GetFilteredFirst<MapHeader>(map => map.multiplayer)!),
        () => MatchLauncher.Watch(GameContent.pictures, new() { roomId = 1 }),
        WatchReplay,
    ];

    private readonly List<string> errors = [];
    private MisbehavingConnection connection = null!;

    public MisbehavingConnectionTests()
    {
        driver.stage.onError = error => errors.Add($"{error}");
        Log.Written += OnLog;
    }

    public override void Dispose()
    {
        Log.Written -= OnLog;
        base.Dispose();
    }

    /// <summary>The player closes the game, or it is killed, and the server continues with its tricks afterwards.</summary>
    [Fact]
    public void AMisbehavingServerAlwaysLetsThePlayerPlayOrLeave()
    {
        MatchConnectionManager.OpenConnection = () => connection = new(seed: 0, profile.serverUserId);
        Open();
        driver.WaitUntil(WindowSystem.IsOpen<MainScreen>);
        WinMuch();
        for (var seed = 1; seed <= TestLength.Of(6); seed++)
        {
            var random = new Random(seed);
            MatchConnectionManager.OpenConnection = () => connection = new(seed, profile.serverUserId);
            if (random.Next(2) == 0) EntryPoint.Term();
            GameReset.Kill();
            Open();
            WaitForMenuOrWayHome();
            if (WindowSystem.IsOpen<MainScreen>()) Play(random);
            Assert.True(FindWayHome() && errors.Count == 0,
                $"{seed}: {string.Join('\n', errors.Distinct())}\n{string.Join('\n', connection.said.TakeLast(50))}\n{driver.Dump()}");
        }
    }

    private static void WatchReplay()
    {
        var match = MatchRecords.AssignSeats(DatabaseManager.GetFilteredFirst<MapHeader>(map => map.multiplayer)!, 5, new());
        var replay = new ReplayData { matchingResult = match, matchingParameters = match.CreateParameters(), startParameters = new() };
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(GameContent.pictures, replay));
    }

    /// <summary>Starts something, and then presses random buttons.</summary>
    private void Play(Random random)
    {
        Live(1);
        deeds[random.Next(deeds.Length)]();
        for (var i = 0; i < Presses; i++)
        {
            Live(Pause);
            var buttons = FindButtons();
            // In another language this test wouldn't find the way home.
            if (buttons.Length == 0 || WindowSystem.Current is SettingsScreen) driver.Key(Key.Escape);
            else Press(buttons[random.Next(buttons.Length)]);
        }
    }

    /// <summary>Goes back as far as possible, and from the menu to the question where the player wants to play.</summary>
    private bool FindWayHome()
    {
        for (var waited = 0f; waited < LongestWay; waited += Pause)
        {
            if (driver.Dump().Contains(WayHome)) return true;
            string[] ways = WindowSystem.Current switch
            {
                MainScreen => ["icon/gear"],
                SettingsScreen => ["castle"],
                PopupMenuScreen or ConfirmationPopupScreen or RejoinMatchScreen => waysOut,
                _ => [],
            };
            var way = Array.Find(FindButtons(), button => ways.Any(way => button.description!.Contains($"\"{way}\"")));
            if (way == null) driver.Key(Key.Escape);
            else Press(way);
            Live(Pause);
        }
        return false;
    }

    private static ButtonComponent[] FindButtons()
        => [.. WindowSystem.Current?.FindAllInChildren<ButtonComponent>()
            .Where(button => button is { isActiveInTree: true, interactable: true }) ?? []];

    /// <summary>
    /// Presses a button, even if something covers it. The mouse comes from far away, because quick presses at the same place are ignored.
    /// </summary>
    private void Press(ButtonComponent button)
    {
        driver.Move(default);
        driver.ClickAt(button.placeOnStage.center);
    }

    /// <summary>Lets some seconds pass while the player watches.</summary>
    private void Live(float seconds)
    {
        for (var time = 0f; time < seconds; time += FrameTime)
        {
            Thread.Sleep(1); // answers to requests arrive meanwhile
            var start = ThreadCpuTime.now;
            driver.stage.Step(FrameTime, FrameTime);
            driver.stage.End();
            if (ThreadCpuTime.now - start > LongestFrame) errors.Add("A frame takes too long");
            if (WindowSystem.Windows.Count() > MostWindows) errors.Add("Windows pile up");
        }
    }

    /// <summary>Records unexpected errors. When the game rejects invalid data, it throws an exception of its own type.</summary>
    private void OnLog(LogLevel level, string text, Exception? error)
    {
        if (error is not (null or InvalidDataException)) errors.Add($"{text}: {error}");
    }
}
