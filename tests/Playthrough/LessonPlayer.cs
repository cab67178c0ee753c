/*
 * Plays the library's lessons from the first to the last by reacting to what is on screen. Play
 * opens the library and makes a new LessonPlayer for each battle, because an instance is bound to
 * one match. Learn then looks at the screen again and again and takes at most one action per pass,
 * until the end screen opens. Most actions come from FollowFinger, which turns the description of
 * the pointing finger into input. Trouble surfaces as an exception that ends the run.
 */
using Desktop;
using KX;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Library;
using VL2.Matches;
using VL2.Menu;
using VL2.Profiles;

namespace Playthrough;

/// <summary>A player who opens the library and plays its short lessons one after the other. They only know what the screen says.</summary>
internal sealed class LessonPlayer(SimulatedPerson person, GameplayComponent match)
{
    /// <summary>The maximum number of seconds for a lesson.</summary>
    private const float Longest = 120;

    private Battle battle => match.battle;

    public static void Play()
    {
        Onboarding.isWanted = false;
        using var game = new GameLoop(new());
        var person = new SimulatedPerson(game);
        person.EnterGame();
        person.Click<ButtonComponent>("the library", button => button.icon.picture == "icon/book" && button.window is MainScreen);
        person.Press(Localization.Get("Library|March"));
        person.Press(Localization.Get("Library|Try"));
        var match = person.WaitForBattle();
        new LessonPlayer(person, match).Learn();
        // The map just played decides which lesson follows, so match must be replaced in each
        // round; the loop ends when FindNext returns null.
        while (ArticleLessons.FindNext(match.battle.mapHeader) is { } next)
        {
            person.Press(Localization.Get("Match|Next", Localization.Get(next.tryOn!.GetTitle())));
            match = person.WaitForBattle(match);
            new LessonPlayer(person, match).Learn();
        }
        person.Press(Localization.Get("Lesson|Back"));
        person.WaitUntil("the last article was there", () => WindowSystem.Current is LibraryPopupScreen { state: WindowState.Shown });
        // This looks at the total, so the profile has to start without victories.
        if (FinishedMatches.instance.victories > 0) throw new InvalidOperationException("Lessons shouldn't count as victories");
    }

    private void Learn()
    {
        // The order of the checks matters: an open hint is read before any finger is followed.
        while (!WindowSystem.IsOpen<LessonEndScreen>())
        {
            if (battle.time.GetBattleTime() > Longest) throw new TimeoutException($"The lesson {battle.mapHeader.name} takes too long");
            if (WindowSystem.Current is HintsScreen) person.Press(Localization.Get("Hint|Read"));
            else if (battle.tutorials.IsStepRunning<SkillTipWait>()) person.Point(FindCard());
            else if (match.hud?.FindInChildren<WindowComponent>(part => part.description?.StartsWith("finger ") == true) is { } finger)
                FollowFinger(finger.description!.Split(' '));
            person.Wait(1);
        }
        Console.WriteLine($"{battle.mapHeader.name}: {battle.results.localPlayerStatus} after {battle.time.GetBattleTime():0} seconds");
        if (battle.results.localPlayerStatus != Battle.Results.LocalStatus.Victory) throw new InvalidOperationException("A lesson can't be lost");
    }

    private void FollowFinger(string[] words)
    {
        // In "finger sends 3 to 5", words[2] is the source and words[4] the target. Where words[2]
        // isn't a number, point stays null, and only branches that don't use it may run.
        var point = int.TryParse(words[2], out var index) ? battle.gameplay.points[index] : null;
        if (words[1] == "sends") person.Send(match, point!, battle.gameplay.points[int.Parse(words[4])]);
        else if (words[1] == "upgrades") person.ClickTwice(PlaceOf(point!));
        else if (words[1] == "opens") person.Drag(PlaceOf(point!), PlaceOf(point!), button: 3);
        else if (words[1] == "draws") DrawBox();
        else if (words[1] == "casts") person.Drag(FindCard(), match.camera.WorldToScreen(SkillTargets.FindPlace(match.actor!)));
        else if (words[2] == "half") person.Press("50%");
        else person.Click<ButtonComponent>("what the building shall become", button => button.description == $"button \"{NameOf(words[2])}\"");
    }

    /// <summary>
    /// None stands for the button labelled with levels 3 and 4 instead of a building's name.
    /// </summary>
    private static string NameOf(string type)
        => type == nameof(PointInfo.Type.None) ? Localization.Get("Building|Level", 3, 4) : Localization.Get($"Building|{type}");

    private void DrawBox()
    {
        // Needs at least one own point, as Aggregate throws on an empty array. Points at (100,
        // 200) and (300, 150) give a drag from (30, 80) to (370, 250).
        Vector2[] own = [.. battle.gameplay.points.Where(point => point.owner == match.actor).Select(PlaceOf)];
        person.Drag(own.Aggregate(Vector2.Min) - new Vector2(70, 70), own.Aggregate(Vector2.Max) + new Vector2(70, 50));
    }

    /// <summary>
    /// Compares only the beginning, so the description may go on after the name.
    /// </summary>
    private Vector2 FindCard()
        => match.hud!.FindInChildren<WindowObject>(part => part.description?.StartsWith($"button \"{Localization.Get("Hail|Name")}\"") == true)!
            .placeOnStage.center;

    /// <summary>
    /// The offset is added in map coordinates, before the camera converts them.
    /// </summary>
    private Vector2 PlaceOf(PointInfo point) => match.camera.WorldToScreen(point.position + new Vector2(0, 30));
}
