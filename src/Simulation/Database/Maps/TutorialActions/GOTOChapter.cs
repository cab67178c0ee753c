using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

/// <summary>Starts other chapters, from their beginning, and ends some.</summary>
public sealed class GOTOChapter : ActingStep
{
    public string[] gotoChapters = [];
    public string[] chaptersToDismiss = [];

    protected override void Act(RunningStep at)
    {
        foreach (var name in gotoChapters) at.lessons.chapters.Start(name);
        foreach (var name in chaptersToDismiss) at.lessons.chapters.Dismiss(name);
    }
}
