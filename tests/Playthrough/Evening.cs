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
/// Plays one battle after the other, and now and then one against whomever the server finds. In the end nothing may remain of them, and the
/// program may not have grown.
/// </summary>
internal sealed class Evening
{
    /// <summary>How many megabytes the program may take after any battle.</summary>
    private const long MostMemory = 700;

    /// <summary>Seconds after which the person gives up a battle: in so many the server takes it for one.</summary>
    private const float LongestBattle = 65;

    /// <summary>How many battles on this machine come before one with others.</summary>
    private const int Period = 8;

    private readonly Person person;

    private Evening(GameLoop game) => person = new(game);

    private static long memory => Environment.WorkingSet >> 20;

    public static void Play(int battles)
    {
        Guidance.isWanted = false;
        using var game = new GameLoop(new());
        WeakReferenceInfo.enabled = true;
        var evening = new Evening(game);
        evening.person.EnterGame();
        var most = 0L;
        for (var battle = 1; battle <= battles; battle++)
        {
            var name = evening.Fight(battle);
            most = long.Max(most, memory);
            Console.WriteLine($"{battle}. {name}: the program holds {memory} MB, and {GC.GetTotalMemory(false) >> 20} MB of that are its objects");
        }
        evening.CheckRemains();
        if (most > MostMemory) throw new InvalidOperationException($"The program has held {most} MB");
    }

    private string Fight(int battle)
    {
        if (battle % Period == 0) LookForOthers();
        else ChooseMap(battle);
        var match = person.WaitForBattle();
        var conqueror = person.Lead(match);
        person.Fight(() =>
        {
            if (match.battle.isQuitCalled) return;
            if (match.battle.time.GetBattleTime() > LongestBattle) match.battle.players.firstLocalPlayer!.Surrender();
            else conqueror.Play();
        });
        GoHome();
        person.followsClock = false;
        return match.battle.mapHeader.name!;
    }

    private void LookForOthers()
    {
        person.followsClock = true; // as the server does
        person.Click<MpRatingBattleButtonComponent>("\"Play\"", _ => true);
    }

    private void ChooseMap(int battle)
    {
        person.Press(Localization.Get("MainMenu|FreePlay"));
        person.WaitUntil("the maps were there", () => WindowSystem.Current is MapListScreen { state: WindowState.Shown });
        var shown = WindowSystem.Current!.FindAllDown<MapCard>().Skip(2) // they lead to new lands
            .Where(card => WindowSystem.screen.Contains(card.placeOnStage.center)).ToArray();
        person.Click<MapCard>("a map", card => card == shown[battle % shown.Length]);
        person.Press(Localization.Get("Map|Play"));
    }

    /// <summary>Goes home through all that has been won. Some of it is told there only after a moment.</summary>
    private void GoHome()
    {
        for (var calm = 0; calm < 3; person.Wait(1))
        {
            calm = WindowSystem.Current is MainScreen { state: WindowState.Shown } ? calm + 1 : 0;
            if (calm > 0) continue;
            if (Offers("Reveal|Take")) person.Press(Localization.Get("Reveal|Take"));
            else Person.PressKey("Escape");
        }
    }

    /// <summary>Checks that nothing remains of the battles, also on the server, which needs a moment to decide how the last one has ended.</summary>
    private void CheckRemains()
    {
        person.followsClock = true;
        person.Wait(5);
        MemoryManager.Cleanup();
        if (WeakReferenceInfo.GetAliveTypes(withStack: false).Count(type => type == typeof(Battle).FullName) is > 0 and var count)
            throw new InvalidOperationException($"{count} battles are still in memory");
    }

    private static bool Offers(string caption)
        => WindowSystem.Current?.FindDown<ButtonComponent>(button => button.isActiveInTree && button.label.text == Localization.Get(caption)) != null;
}
