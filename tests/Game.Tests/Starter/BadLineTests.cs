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

/// <summary>The server answers calls as it should, and says on the line whatever it likes.</summary>
public sealed class BadLineTests : CastleTest
{
    /// <summary>Seconds, as on a slow machine: with more frames the same would take three times as long.</summary>
    private const float FrameTime = 1 / 20f;

    /// <summary>Seconds from one press to the next. After a film the game hears no faster ones.</summary>
    private const float Pause = 0.8f;

    /// <summary>Seconds in which everybody finds the way home. Whoever has just asked for a room can wait for 30 of them.</summary>
    private const float LongestWay = 40;

    /// <summary>Milliseconds of a processor, on a slow machine.</summary>
    private const double LongestFrame = 5000;

    private const int MostWindows = 12, Presses = 15;

    /// <summary>Where the menu of a battle leads, and what answers its questions.</summary>
    private static readonly string[] waysOut =
        ["Home", "To the maps", "To your friends", "To the map", "To the library", "Stop watching", "Go on drawing", "Give up", "Leave"];

    /// <summary>What somebody can be about to do.</summary>
    private static readonly Action[] deeds =
    [
        () => { },
        CustomRoomScreen.Open,
        () => WayToOthers.Search(GameContent.pictures, MatchWish.PrepareMatching()),
        () => MatchDoor.Try(GameContent.pictures, DatabaseManager.GetFilteredFirst<MapHeader>(map => map.multiplayer)!),
        () => MatchDoor.Watch(GameContent.pictures, new() { roomId = 1 }),
        WatchReplay,
    ];

    private readonly List<string> faults = [];
    private BadLine line = null!;

    public BadLineTests()
    {
        driver.stage.onError = error => faults.Add($"{error}");
        Log.Written += Hear;
    }

    public override void Dispose()
    {
        Log.Written -= Hear;
        base.Dispose();
    }

    /// <summary>People close the game, or it is killed, and the server goes on with its tricks when they come back.</summary>
    [Fact]
    public void WhoeverIsThereCanPlayOrGetHome()
    {
        LineManager.OpenLine = () => line = new(seed: 0, profile.serverUserId);
        Open();
        driver.WaitUntil(WindowSystem.IsOpen<MainScreen>);
        WinMuch();
        for (var seed = 1; seed <= TestLength.Of(6); seed++)
        {
            var chance = new Random(seed);
            LineManager.OpenLine = () => line = new(seed, profile.serverUserId);
            if (chance.Next(2) == 0) EntryPoint.Term();
            RunningGame.Kill();
            Open();
            WaitForMenuOrWayHome();
            if (WindowSystem.IsOpen<MainScreen>()) Play(chance);
            Assert.True(FindWayHome() && faults.Count == 0,
                $"{seed}: {string.Join('\n', faults.Distinct())}\n{string.Join('\n', line.said.TakeLast(50))}\n{driver.Dump()}");
        }
    }

    private static void WatchReplay()
    {
        var match = MatchRecords.Seat(DatabaseManager.GetFilteredFirst<MapHeader>(map => map.multiplayer)!, 5, new());
        var script = new MatchScript { matchingResult = match, matchingParameters = match.CreateParameters(), startParameters = new() };
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(GameContent.pictures, script));
    }

    /// <summary>Begins something, and then presses whatever there is.</summary>
    private void Play(Random chance)
    {
        Live(1);
        deeds[chance.Next(deeds.Length)]();
        for (var i = 0; i < Presses; i++)
        {
            Live(Pause);
            var buttons = FindButtons();
            // In another language nobody here would find the way home.
            if (buttons.Length == 0 || WindowSystem.Current is SettingsScreen) driver.Key(Key.Escape);
            else Press(buttons[chance.Next(buttons.Length)]);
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
                PopupMenuScreen or ConfirmationPopupScreen or ReturnScreen => waysOut,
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
        => [.. WindowSystem.Current?.FindAllDown<ButtonComponent>().Where(button => button is { isActiveInTree: true, interactable: true }) ?? []];

    /// <summary>Presses a button, whatever lies over it. The mouse comes from afar, since presses in haste at the same place don't count.</summary>
    private void Press(ButtonComponent button)
    {
        driver.Move(default);
        driver.ClickAt(button.placeOnStage.center);
    }

    /// <summary>Lets some seconds pass before somebody who looks at the screen.</summary>
    private void Live(float seconds)
    {
        for (var time = 0f; time < seconds; time += FrameTime)
        {
            Thread.Sleep(1); // answers to calls come meanwhile
            var start = ThreadTime.now;
            driver.stage.Step(FrameTime, FrameTime);
            driver.stage.End();
            if (ThreadTime.now - start > LongestFrame) faults.Add("A frame takes too long");
            if (WindowSystem.Windows.Count() > MostWindows) faults.Add("Windows pile up");
        }
    }

    /// <summary>Notes what the game hasn't foreseen. When it refuses what can't be right, it says so by an exception of its own.</summary>
    private void Hear(LogLevel level, string text, Exception? error)
    {
        if (error is not (null or InvalidDataException)) faults.Add($"{text}: {error}");
    }
}
