using System.Diagnostics;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using State = VL2.Managers.Multiplayer.MatchPreparation.State;

namespace Bench;

/// <summary>
/// Measures how long players wait after they press "Play" until they see the map, and until they can give their first order. Also measures the
/// processor time from the end of loading until the map is visible.
/// </summary>
internal sealed class PlayBench(WindowedGame game)
{
    private const int ServerMatches = 5;

    /// <summary>How many milliseconds of processor time the first picture may take.</summary>
    private const int MaxWork = 1500;

    private static GameplayScreen? match => WindowSystem.Find<GameplayScreen>();

    private static LayoutWindow? top => WindowedGame.top;

    /// <param name="name">The name of the only map to measure; null for all.</param>
    public static void Run(string? name = null)
    {
        using var game = new WindowedGame();
        new PlayBench(game).Measure([.. FreePlayMaps.all.Where(map => name == null || map.name == $"maps/{name}")], isWhole: name == null);
    }

    private void Measure(MapHeader[] maps, bool isWhole)
    {
        Console.WriteLine(
            "Time from \"Play\" until the map is visible and until orders count, and processor time from loading until the map is visible\n");
        Console.WriteLine("   map   order    CPU");
        for (var i = 0; i < ServerMatches && isWhole; i++) Play("on a server", () => top!.Get<MpRatingBattleButtonComponent>()!.OnClick());
        foreach (var map in maps)
            if (map.isForMany) PlayInRoom(map);
        top!.FindAllInChildren<ButtonComponent>().First(button => button.label.text == Localization.Get("MainMenu|FreePlay")).OnClick();
        game.PassUntil(() => top is MapListScreen { state: WindowState.Shown });
        foreach (var map in maps)
        {
            var title = Localization.Get(map.GetTitle());
            top!.FindAllInChildren<MapCard>().First(card => card.FindAllInChildren<TextComponent>().Any(text => text.text == title)).OnClick();
            game.PassUntil(() => top is MapScreen { state: WindowState.Shown });
            game.Rest(1);
            Play("on this machine", () => ((ButtonComponent)top!.GetNavigationDefault()!).OnClick());
        }
    }

    /// <summary>Opens a room with a map for many players, fills it with computer players, and plays the match.</summary>
    private void PlayInRoom(MapHeader map)
    {
        CustomRoomScreen.Open();
        game.PassUntil(() => top is CustomRoomScreen { state: WindowState.Shown });
        var room = CustomGameManager.GetRoom()!;
        room.SetMap(map.mapId, Mode.FFA, map.defaultMode);
        game.PassUntil(() => room.slots.Length == map.players!.Length);
        for (var i = 1; i < room.slots.Length; i++) room.InviteBot(AIComplexity.Normal, i);
        game.PassUntil(() => !room.IsAnySlotEmpty());
        game.Rest(1);
        Play("on a server", () => room.SetReady(true));
        top!.Hide();
        game.PassUntil(() => top is MainScreen { state: WindowState.Shown });
    }

    private void Play(string where, Action press)
    {
        var start = Stopwatch.GetTimestamp();
        press();
        game.PassUntil(() => WindowSystem.Find<WaitingScreen>() is { preparation.state: State.WaitingForOthers or State.Started });
        var work = Environment.CpuUsage.TotalTime;
        game.PassUntil(() => match is { state: WindowState.Shown });
        (work, var seen) = (Environment.CpuUsage.TotalTime - work, Stopwatch.GetElapsedTime(start));
        game.PassUntil(() => match!.gameplay.battle.status == Battle.Status.Started && top is HUDScreen);
        var toOrder = Stopwatch.GetElapsedTime(start);
        var miss = work.TotalMilliseconds > MaxWork ? "  missed" : "";
        Console.WriteLine($"{seen.TotalMilliseconds,6:0} {toOrder.TotalMilliseconds,7:0} {work.TotalMilliseconds,6:0} ms  "
            + $"{match!.gameplay.battle.mapHeader.name} {where}{miss}");
        game.Rest(0.5f);
        match.QuitToMenu();
        game.PassUntil(() => top is (MainScreen or MapListScreen or CustomRoomScreen) and { state: WindowState.Shown } && match == null);
        game.Rest(0.5f);
    }
}
