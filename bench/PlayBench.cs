/*
 * Plays through the menus like a person would, and prints how long each match takes to start. The
 * matches by the server come first, from the main menu, and then one match for each map, from the
 * list of maps. Each call of Play has to begin on the screen that holds its button, and ends only
 * when a menu is shown again and the match is gone, so that the next one can follow.
 */
using System.Diagnostics;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Matches;
using VL2.Menu;

namespace Bench;

/// <summary>
/// Milliseconds from the press on "Play" to the first moment in which an order counts: on every map against the computer, and through the
/// match server, where nobody else is.
/// </summary>
internal sealed class PlayBench(OpenGame game)
{
    private const int ServerMatches = 5;

    private static GameplayComponent? match => WindowSystem.Find<GameplayScreen>()?.gameplay;

    private static LayoutWindow? top => OpenGame.top;

    public static void Run()
    {
        using var game = new OpenGame();
        new PlayBench(game).Measure();
    }

    private void Measure()
    {
        for (var i = 0; i < ServerMatches; i++) Play("by a server", () => top!.Get<MpRatingBattleButtonComponent>()!);
        // The button has no type of its own to search for, so it is found by its text in the
        // current language.
        top!.FindAllDown<ButtonComponent>().First(button => button.label.text == Localization.Get("MainMenu|FreePlay")).OnClick();
        game.PassUntil(() => top is MapListScreen { state: WindowState.Shown });
        for (var i = 0; i < MapOrder.all.Count(); i++)
        {
            top!.FindAllDown<MapCard>().ElementAt(i).OnClick();
            game.PassUntil(() => top is MapScreen { state: WindowState.Shown });
            game.Rest(1);
            Play("on this machine", () => (ButtonComponent)top!.GetNavigationDefault()!);
        }
    }

    /// <summary>
    /// The button is passed as a function because it is looked up only after the clock has started;
    /// the search is part of the measured time.
    /// </summary>
    private void Play(string where, Func<ButtonComponent> findButton)
    {
        var start = Stopwatch.GetTimestamp();
        findButton().OnClick();
        // A started battle isn't enough: the HUD must also be the current window before the clock
        // is read.
        game.PassUntil(() => match is { battle.status: Battle.Status.Started } && WindowSystem.Current is HUDScreen);
        Console.WriteLine($"{Stopwatch.GetElapsedTime(start).TotalMilliseconds,5:0} ms  {match!.battle.mapHeader.name} {where}");
        game.Rest(0.5f);
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        // A match by the server leads back to the main menu and one from the list to the list, so
        // either screen will do.
        game.PassUntil(() => top is (MainScreen or MapListScreen) and { state: WindowState.Shown } && match == null);
        game.Rest(0.5f);
    }
}
