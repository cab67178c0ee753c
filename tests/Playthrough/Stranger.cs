using System.Diagnostics;
using Desktop;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Matches;
using VL2.Rewards;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>
/// Starts the game for the first time and does only what it asks for: wins the first battle, opens the chest, and plays again.
/// </summary>
internal static class Stranger
{
    /// <summary>Of the player, on a machine that does nothing else. Here others work beside them.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    public static void Play()
    {
        var start = Stopwatch.GetTimestamp();
        using var game = new GameLoop(new());
        var person = new Person(game, followsClock: true);
        var match = WaitForBattle(person);
        var wait = Stopwatch.GetElapsedTime(start);
        if (wait > patience) throw new TimeoutException($"The first battle began only after {wait.TotalSeconds:0} seconds");
        var conqueror = person.Lead(match);
        while (!WindowSystem.IsOpen<CompletedMatchScreen>())
        {
            if (!match.battle.isQuitCalled) conqueror.Play();
            person.Wait(1);
        }
        if (match.battle.results.localPlayerStatus != LocalStatus.Victory) throw new InvalidOperationException("The first battle should be won");
        person.Press(Localization.Get("MainMenu|OpenChest"));
        person.WaitUntil("the chest was there", () => WindowSystem.Current is OpenChestScreen);
        while (WindowSystem.Current is OpenChestScreen chest)
        {
            if (chest.FindDown<ButtonComponent>(button => button.label.text == Localization.Get("Reveal|Take")) != null) person.Press(Localization.Get("Reveal|Take"));
            else person.Drag(WindowSystem.screen.center, WindowSystem.screen.center);
            person.Wait(1);
        }
        person.Press(Localization.Get("Match|Again"));
        var next = WaitForBattle(person, match);
        Console.WriteLine($"The first start: a battle after {wait.TotalSeconds:0.0} seconds, a victory after {match.battle.time.GetBattleTime() / 60:0.0} minutes, and then {next.battle.mapHeader.name}");
    }

    private static GameplayComponent WaitForBattle(Person person, GameplayComponent? last = null)
    {
        person.WaitUntil("a battle began", () => WindowSystem.Find<GameplayScreen>()?.gameplay is { battle.status: Battle.Status.Started } match && match != last);
        return WindowSystem.Find<GameplayScreen>()!.gameplay;
    }
}
