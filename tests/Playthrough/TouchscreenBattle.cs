using Desktop;
using Stage.Texts;
using Stage.Windows;
using VL2.Matches;
using VL2.Profiles;

namespace Playthrough;

/// <summary>Wins a battle using only a touchscreen, from the main menu to the end of the match, and leaves the next battle by its menu.</summary>
internal static class TouchscreenBattle
{
    public static void Play()
    {
        Onboarding.isWanted = false;
        using var game = new GameLoop(new());
        var person = new SimulatedPerson(game);
        person.finger = new(person);
        person.EnterGame();
        person.Press(Localization.Get("MainMenu|FreePlay"));
        var match = new Match(person);
        match.Win();
        match.Begin();
        person.Leave("Menu|ToMaps");
        person.WaitUntil("the maps were there", () => WindowSystem.Current is MapListScreen { state: WindowState.Shown });
    }
}
