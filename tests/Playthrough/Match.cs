using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.UI.Gameplay.Gameplay;
using VL2.UI.Maps;
using VL2.UI.Mobile.Multiplayer.CompletedMatch;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>One match against computer players, from the list of maps to the window at its end.</summary>
internal sealed class Match(Person person)
{
    /// <summary>Minutes of battle.</summary>
    private const int Longest = 20;

    /// <returns>What happened, in words.</returns>
    public string Play(LocalStatus wanted)
    {
        person.Click<MapCard>("the first map", _ => true);
        person.Click<ButtonComponent>("\"Play\"", button => button.label.text == Localization.Get("Map|Play"));
        person.WaitUntil("the match began", () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle.status == Battle.Status.Started);
        var match = WindowSystem.Find<GameplayScreen>()!.gameplay;
        Fight(match, wanted);
        var (outcome, minutes) = (match.battle.results.localPlayerStatus, match.battle.GetBattleTime() / 60);
        if (outcome != wanted) throw new InvalidOperationException($"The match should have been a {wanted} but was a {outcome} after {minutes:0.0} minutes");
        return $"{outcome} after {minutes:0.0} minutes of battle";
    }

    private void Fight(GameplayComponent match, LocalStatus wanted)
    {
        var conqueror = new Conqueror(person, match);
        while (!WindowSystem.IsOpen<CompletedMatchScreen>())
        {
            if (match.battle.GetBattleTime() > 60 * Longest) throw new TimeoutException($"After {Longest} minutes the match isn't decided");
            if (wanted == LocalStatus.Victory) conqueror.Play();
            person.Wait(1);
        }
    }
}
