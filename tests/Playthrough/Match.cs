using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.UI.Gameplay.Gameplay;
using VL2.UI.Maps;
using VL2.UI.Mobile.Multiplayer.CompletedMatch;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>Leads the person from the list of maps through a match against the computer, and back to the list.</summary>
internal sealed class Match(Person person)
{
    /// <summary>Minutes of battle.</summary>
    private const int Longest = 20;

    public void Play(LocalStatus wanted)
    {
        person.Click<MapCard>("the first map", _ => true);
        Press("Map|Play");
        person.WaitUntil("the match began", () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle.status == Battle.Status.Started);
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        Fight(gameplay, wanted);
        var (outcome, minutes) = (gameplay.battle.results.localPlayerStatus, gameplay.battle.GetBattleTime() / 60);
        if (outcome != wanted) throw new InvalidOperationException($"A {wanted} was expected but a {outcome} came after {minutes:0.0} minutes");
        Console.WriteLine($"The real window: {outcome} after {minutes:0.0} minutes of battle");
        Press("Menu|ToMaps");
    }

    private void Fight(GameplayComponent gameplay, LocalStatus wanted)
    {
        var conqueror = new Conqueror(person, gameplay);
        while (!WindowSystem.IsOpen<CompletedMatchScreen>())
        {
            if (gameplay.battle.GetBattleTime() > 60 * Longest) throw new TimeoutException($"The match isn't decided after {Longest} minutes");
            if (wanted == LocalStatus.Victory) conqueror.Play();
            person.Wait(1);
        }
    }

    private void Press(LocalizationKey caption)
    {
        var text = Localization.Get(caption);
        person.Click<ButtonComponent>($"\"{text}\"", button => button.label.text == text);
    }
}
