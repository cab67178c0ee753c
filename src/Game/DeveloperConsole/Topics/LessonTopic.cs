using VL2.Gameplay;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Lists, skips and starts parts of the lesson in the current match.</summary>
[Topic("lesson")]
internal sealed class LessonTopic
{
    private static Battle battle
        => CurrentMatch.current?.battle is { tutorials.isRunning: true } found ? found : throw new FormatException("No lesson is at work");

    [Command("Lists its chapters, and where each is")]
    public string List() => string.Join('\n', battle.tutorials.DescribeChapters());

    [Command("Don't wait for what it waits for now", button = "Match/SKIP STEP")]
    public void Skip() => battle.tutorials.pupil.SendTutorialEvent(TutorialEventType.Skipped);

    [Command("Begin a chapter, and end all others")]
    public void Start(string chapter)
    {
        var number = Array.FindIndex(battle.map.tutorial.tutorialChapters, other => other.name.Equals(chapter, StringComparison.OrdinalIgnoreCase));
        if (number < 0) throw new FormatException($"There is no chapter `{chapter}`");
        battle.tutorials.pupil.SendTutorialEvent(TutorialEventType.ChapterChosen, count: number);
    }
}
