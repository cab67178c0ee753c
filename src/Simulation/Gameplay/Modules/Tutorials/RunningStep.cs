using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Tutorials;

/// <summary>A step at work in one match.</summary>
/// <param name="chapter">The place of its chapter in the script.</param>
public readonly record struct RunningStep(TutorialsModule lessons, int chapter)
{
    public Battle battle => lessons.battle;

    public ref Chapters.State memory => ref battle.currentState.chapters[chapter];

    /// <summary>The number by which views find what the step shows.</summary>
    public int number => lessons.chapters.GetNumber(chapter);

    public PointInfo? Find(int point) => battle.gameplay.GetPointInfo(point);
}
