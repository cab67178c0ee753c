using System.Diagnostics;
using Desktop;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Matches;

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

    private static MapListScreen? maps => WindowSystem.Current as MapListScreen;

    public static void Run()
    {
        DataFolder.Path = Directory.CreateTempSubdirectory("velmora-").FullName;
        using (var bench = new PlayBench()) bench.Measure();
        Directory.Delete(DataFolder.Path, recursive: true);
    }

    public void Dispose() => game.Dispose();

    private void Measure()
    {
        PassUntil(() => maps is { state: WindowState.Shown });
        Rest(3);
        for (var i = 0; i < ServerMatches; i++) Play("by a server", () => maps!.Get<PlayComponent>()!);
        for (var i = 0; i < MapOrder.all.Count(); i++)
        {
            maps!.FindAllDown<MapCard>().ElementAt(i).OnClick();
            PassUntil(() => WindowSystem.Current is MapScreen { state: WindowState.Shown });
            Rest(1);
            Play("on this machine", () => WindowSystem.Current!.Get<ButtonComponent>(Tag.Tag2)!);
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
        PassUntil(() => maps is { state: WindowState.Shown } && match == null);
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
