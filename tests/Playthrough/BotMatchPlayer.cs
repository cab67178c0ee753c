using Desktop;
using Stage.Texts;
using VL2.Profiles;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>Wins a match against bots, returns to the list of maps, and loses the next match by only watching.</summary>
internal static class BotMatchPlayer
{
    public static void Play()
    {
        Onboarding.isWanted = false;
        using var game = new GameLoop(new());
        var person = new SimulatedPerson(game);
        person.EnterGame();
        person.Press(Localization.Get("MainMenu|FreePlay"));
        var match = new Match(person);
        match.Win();
        if (match.Play(conquers: false) != LocalStatus.Defeat) throw new InvalidOperationException("A player who does nothing should lose");
    }
}
