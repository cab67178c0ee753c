using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Battle.Results;

namespace Playthrough;

/// <summary>
/// A beginner who has never seen such a game plays their first battle. They only know what the animated finger shows, and once they do something
/// senseless.
/// </summary>
internal sealed class FirstLesson(SimulatedPerson person, GameplayComponent match)
{
    /// <summary>The maximum number of seconds of the battle until the first army is sent, and until the victory.</summary>
    private const float LongestUntilArmy = 10, LongestUntilVictory = 180;

    private readonly Battle battle = match.battle;
    private float? firstArmy;

    private List<PointInfo> points => battle.gameplay.points;

    public override string ToString() => $"the first army after {firstArmy:0} s of it, a victory after {battle.time.GetBattleTime():0} s";

    public void Play()
    {
        person.Fight(FollowFinger);
        if (battle.results.localPlayerStatus != LocalStatus.Victory || firstArmy > LongestUntilArmy
            || battle.time.GetBattleTime() > LongestUntilVictory)
            throw new InvalidOperationException($"The first battle took too long, or wasn't won ({battle.results.localPlayerStatus}): {this}");
    }

    private void FollowFinger()
    {
        var words = match.hud?.FindInChildren<WindowComponent>(part => part.description?.StartsWith("finger sends") == true)?.description!.Split(' ');
        if (words == null || battle.isQuitCalled) return;
        person.Send(match, points[int.Parse(words[2])], points[int.Parse(words[4])]);
        if (firstArmy != null) return;
        firstArmy = battle.time.GetBattleTime();
        DoNonsense();
    }

    /// <summary>Clicks on grass, tries to command the enemy's units, and presses Escape to see what it does.</summary>
    private void DoNonsense()
    {
        person.Drag(WindowSystem.screen.center / 2, WindowSystem.screen.center / 2);
        person.Send(match, points[^1], points[0]);
        SimulatedPerson.PressKey("Escape");
        person.Press(Localization.Get("Menu|Continue"));
    }
}
