using Bench;
using Desktop;
using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Profiles;

namespace Playthrough;

/// <summary>
/// Plays one battle after the other in real time, as people do, half of them against opponents that the server finds. The game isn't sped up, as that
/// would show fewer pictures, and pictures take memory. In the end, no battle may remain in memory, and the program must not have grown.
/// </summary>
internal sealed class LongSession
{
    /// <summary>The maximum number of megabytes that the program may use after any battle.</summary>
    private const long MaxMemory = 700;

    /// <summary>The player gives up after this many seconds, which is long enough for the server to count the battle.</summary>
    private const float LongestBattle = 65;

    private readonly SimulatedPerson person;

    private LongSession(GameLoop game) => person = new(game) { followsClock = true };

    public static void Play(int battles, string windowSize)
    {
        Onboarding.isWanted = false;
        WindowSize.Choose(windowSize);
        using var game = new GameLoop(new());
        WeakReferenceInfo.enabled = true;
        var longSession = new LongSession(game);
        longSession.person.EnterGame();
        WindowSize.Tell(game);
        var most = 0L;
        for (var battle = 1; battle <= battles; battle++)
        {
            var name = longSession.Fight(battle);
            var memory = MemoryUse.Measure();
            most = long.Max(most, memory.all);
            Console.WriteLine($"{battle}. {name}: {memory}");
        }
        longSession.CheckRemains();
        if (most > MaxMemory) throw new InvalidOperationException($"The program used up to {most} MB of memory");
    }

    private string Fight(int battle)
    {
        if (battle % 2 == 0) person.Click<MpRatingBattleButtonComponent>("\"Play\"", _ => true);
        else ChooseMap(battle);
        var match = person.WaitForBattle();
        var winningStrategy = person.Lead(match);
        person.Fight(() =>
        {
            if (match.battle.isQuitCalled) return;
            if (match.battle.time.GetBattleTime() > LongestBattle) match.battle.players.firstLocalPlayer!.Surrender();
            else winningStrategy.Play();
        });
        GoHome();
        return match.battle.mapHeader.name!;
    }

    private void ChooseMap(int battle)
    {
        person.Press(Localization.Get("MainMenu|FreePlay"));
        person.WaitUntil("the maps were there", () => WindowSystem.Current is MapListScreen { state: WindowState.Shown });
        var shown = WindowSystem.Current!.FindAllInChildren<MapCard>().Skip(2) // the first two are cards for new maps
            .Where(card => WindowSystem.screen.Contains(card.placeOnStage.center)).ToArray();
        person.Click<MapCard>("a map", card => card == shown[battle % shown.Length]);
        person.Press(Localization.Get("Map|Play"));
    }

    /// <summary>Returns to the main menu, through all windows about rewards. Some of these appear only after a moment.</summary>
    private void GoHome()
    {
        for (var calm = 0; calm < 3; person.Wait(1))
        {
            calm = WindowSystem.Current is MainScreen { state: WindowState.Shown } ? calm + 1 : 0;
            if (calm > 0) continue;
            if (Offers("Reveal|Take")) person.Press(Localization.Get("Reveal|Take"));
            else SimulatedPerson.PressKey("Escape");
        }
    }

    /// <summary>
    /// Checks that no battle remains in memory. This includes the server, which needs a moment to decide the result of the last one.
    /// </summary>
    private void CheckRemains()
    {
        person.Wait(5);
        MemoryManager.Cleanup();
        if (WeakReferenceInfo.GetAliveTypes(withStack: false).Count(type => type == typeof(Battle).FullName) is > 0 and var count)
            throw new InvalidOperationException($"{count} battles are still in memory");
    }

    private static bool Offers(string caption)
        => WindowSystem.Current?.FindInChildren<ButtonComponent>(button => button.isActiveInTree
            && button.label.text == Localization.Get(caption)) != null;
}
