using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

/// <summary>Starts some chapters from their beginning, and ends others. A step that only ends chapters waits until one of them has begun.</summary>
public sealed class GOTOChapter : TutorialAction
{
    public string[] gotoChapters = [];
    public string[] chaptersToDismiss = [];

    internal override bool Do(RunningStep step, float deltaTime)
    {
        var chapters = step.lessons.chapters;
        if (gotoChapters.Length == 0 && !Array.Exists(chaptersToDismiss, chapters.HasBegun)) return false;
        foreach (var name in gotoChapters) chapters.Start(name);
        foreach (var name in chaptersToDismiss) chapters.Dismiss(name);
        return true;
    }
}
