using System.Diagnostics;
using Desktop;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Matches;
using VL2.Menu;
using VL2.Tutorials;

namespace Bench;

/// <summary>
/// Milliseconds from the press on "Play" to the first moment in which an order counts: on every map against the computer, and through the
/// match server, where nobody else is. The real program in a real window: it needs a display, such as that of xvfb.
/// </summary>
internal sealed class PlayBench : IDisposable
{
    private const int ServerMatches = 5;

    private readonly GameLoop game = new(StartOptions.Read());
    private long lastFrame = Stopwatch.GetTimestamp();

    private static GameplayComponent? match => WindowSystem.Find<GameplayScreen>()?.gameplay;

    private static LayoutWindow? top => WindowSystem.Current;

    public static void Run()
    {
        FirstBattle.isWanted = false;
        DataFolder.Path = Directory.CreateTempSubdirectory("velmora-").FullName;
        using (var bench = new PlayBench()) bench.Measure();
        Directory.Delete(DataFolder.Path, recursive: true);
    }

    public void Dispose() => game.Dispose();

    private void Measure()
    {
        PassUntil(() => top is MainScreen { state: WindowState.Shown });
        Rest(3);
        for (var i = 0; i < ServerMatches; i++) Play("by a server", () => top!.Get<MpRatingBattleButtonComponent>()!);
        top!.FindAllDown<ButtonComponent>().First(button => button.label.text == Localization.Get("MainMenu|FreePlay")).OnClick();
        PassUntil(() => top is MapListScreen { state: WindowState.Shown });
        for (var i = 0; i < MapOrder.all.Count(); i++)
        {
            top!.FindAllDown<MapCard>().ElementAt(i).OnClick();
            PassUntil(() => top is MapScreen { state: WindowState.Shown });
            Rest(1);
            Play("on this machine", () => top!.Get<ButtonComponent>(Tag.Tag2)!);
        }
    }

    private void Play(string where, Func<ButtonComponent> findButton)
    {
        var start = Stopwatch.GetTimestamp();
        findButton().OnClick();
        PassUntil(() => match is { battle.status: Battle.Status.Started } && WindowSystem.Current is HUDScreen);
        Console.WriteLine($"{Stopwatch.GetElapsedTime(start).TotalMilliseconds,5:0} ms  {match!.battle.mapHeader.name} {where}");
        Rest(0.5f);
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        PassUntil(() => top is (MainScreen or MapListScreen) and { state: WindowState.Shown } && match == null);
        Rest(0.5f);
    }

    private void Rest(float seconds)
    {
        var end = Frame.RealTime + seconds;
        PassUntil(() => Frame.RealTime >= end);
    }

    /// <summary>As fast as a usual display shows them.</summary>
    private void PassUntil(Func<bool> hasHappened)
    {
        while (!hasHappened())
        {
            var passed = Stopwatch.GetElapsedTime(lastFrame).TotalSeconds;
            if (passed < 1 / 60f) Thread.Sleep(TimeSpan.FromSeconds(1 / 60f - passed));
            passed = Stopwatch.GetElapsedTime(lastFrame).TotalSeconds;
            lastFrame = Stopwatch.GetTimestamp();
            game.RunFrame((float)double.Min(passed, 0.1), passed);
        }
    }
}
