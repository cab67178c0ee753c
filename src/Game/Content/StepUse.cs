/*
 * Compares the classes of tutorial steps in the code with those that lessons on maps use, and
 * returns a message for each class left over.
 */
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map.TutorialActions;

namespace VL2.Content;

/// <summary>Finds kinds of steps that no lesson has.</summary>
internal static class StepUse
{
    public static IEnumerable<string> FindUnused()
    {
        // This loads the data of each map, and drops maps without data or without a lesson.
        var used = DatabaseManager.GetFiltered<MapHeader>().Select(map => map.mapData?.Invoke()?.tutorial).OfType<Database.Map.MapTutorialModule>()
            .SelectMany(lesson => lesson.beforeBattleChapters.Concat(lesson.tutorialChapters)).SelectMany(chapter => chapter.steps)
            .Select(step => step.GetType()).ToHashSet();
        // Only exact types count as used: a class that can be created is listed even if lessons
        // have steps of a class derived from it.
        return typeof(TutorialAction).Assembly.GetTypes()
            .Where(kind => kind.IsSubclassOf(typeof(TutorialAction)) && !kind.IsAbstract && !used.Contains(kind))
            .Select(kind => $"No lesson has a step \"{kind.Name}\": delete it, or let one teach by it").Order(StringComparer.Ordinal);
    }
}
