using VL2.Database.Map.TutorialActions;

namespace VL2.Database.Map;

/// <summary>The lesson of a map. Its first chapter begins with the match, and starts the others.</summary>
public sealed class MapTutorialModule : MapModuleBase
{
    public Chapter[] tutorialChapters = [];

    /// <summary>Done once before anybody sees the match, each step at once. They start no others.</summary>
    public Chapter[] beforeBattleChapters = [];

    public IEnumerable<T> FindSteps<T>() where T : TutorialAction
        => beforeBattleChapters.Concat(tutorialChapters).SelectMany(chapter => chapter.steps).OfType<T>();

    /// <summary>Steps that follow each other. Several chapters can go on at the same time.</summary>
    public sealed class Chapter
    {
        public string name = "";
        public TutorialAction[] steps = [];
    }
}
