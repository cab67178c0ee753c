using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Matches;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>Takes a player from the list of maps through a match against bots, and back to the list.</summary>
internal sealed class Match(SimulatedPerson person)
{
    private const int MaxTries = 4; // the bots are sometimes lucky

    /// <summary>Plays until the player has won.</summary>
    public void Win()
    {
        for (var tries = 1; Play(conquers: true) != LocalStatus.Victory; tries++)
            if (tries == MaxTries) throw new InvalidOperationException($"All {tries} matches were lost");
    }

    /// <param name="conquers">Whether the player fights; otherwise they only watch.</param>
    public LocalStatus Play(bool conquers)
    {
        var gameplay = Begin();
        var winningStrategy = conquers ? person.Lead(gameplay) : null;
        person.Fight(() => winningStrategy?.Play());
        person.Press(Localization.Get("Menu|ToMaps"));
        var outcome = gameplay.battle.results.localPlayerStatus;
        Console.WriteLine($"First match: {outcome} after {gameplay.battle.time.GetBattleTime() / 60:0.0} minutes of battle");
        return outcome;
    }

    public GameplayComponent Begin()
    {
        person.Click<MapCard>("the first map",
            card => card == WindowSystem.Current!.FindAllInChildren<MapCard>().ElementAtOrDefault(2)); // the first two are cards for new maps
        person.Press(Localization.Get("Map|Play"));
        person.WaitUntil("the match began", () => WindowSystem.Find<GameplayScreen>()?.gameplay.battle.status == Battle.Status.Started);
        return WindowSystem.Find<GameplayScreen>()!.gameplay;
    }
}
