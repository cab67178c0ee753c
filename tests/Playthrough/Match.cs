using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Matches;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>Leads the person from the list of maps through a match against the computer, and back to the list.</summary>
internal sealed class Match(Person person)
{
    /// <summary>Minutes of battle.</summary>
    private const int Longest = 20;

    /// <param name="conquers">Otherwise the person only watches.</param>
    public LocalStatus Play(bool conquers)
    {
        person.Click<MapCard>("the first map", _ => true);
        Press(Localization.Get("Map|Play"));
        person.WaitUntil("the match began", () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle.status == Battle.Status.Started);
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        if (conquers) Press("50%");
        var conqueror = new Conqueror(gameplay, (from, to) => person.Drag(PlaceOf(from), PlaceOf(to)));
        while (!WindowSystem.IsOpen<CompletedMatchScreen>())
        {
            if (gameplay.battle.time.GetBattleTime() > 60 * Longest)
                throw new TimeoutException($"The match isn't decided after {Longest} minutes");
            if (conquers) conqueror.Play();
            person.Wait(1);
        }
        Press(Localization.Get("Menu|ToMaps"));
        var outcome = gameplay.battle.results.localPlayerStatus;
        Console.WriteLine($"The real window: {outcome} after {gameplay.battle.time.GetBattleTime() / 60:0.0} minutes of battle");
        return outcome;

        Vector2 PlaceOf(PointInfo point) => gameplay.camera.WorldToScreen(point.position + new Vector2(0, 30));
    }

    private void Press(string caption) => person.Click<ButtonComponent>($"\"{caption}\"", button => button.label.text == caption);
}
