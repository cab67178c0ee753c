using VL2.Database.Map.TutorialActions;

namespace VL2.Database.Map;

/// <summary>The lesson of a map. Its first chapter begins with the match, and starts the others.</summary>
public sealed class MapTutorialModule : MapModuleBase
{
    public Chapter[] tutorialChapters = [];

    /// <summary>Steps that follow each other. Several chapters can go on at the same time.</summary>
    public sealed class Chapter
    {
        public string name = "";
        public TutorialAction[] steps = [];
    }
}
