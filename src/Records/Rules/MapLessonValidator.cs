/*
 * Checks the chapters of a lesson, both those before the battle and those in it. Every step goes
 * through CheckStep, which looks up the names of chapters and the points that the step uses. Names
 * always refer to tutorialChapters, so these must be unique. LeadsBack follows the chapters that
 * start at once, and a step that waits ends the search along that chapter.
 */
using VL2.Database.Map;
using VL2.Database.Map.TutorialActions;

namespace VL2.Database.Rules;

/// <summary>
/// Every chapter that a lesson refers to must exist, and chapters must not start each other in a cycle without waiting for anything.
/// </summary>
internal sealed class MapLessonValidator : RecordValidator<MapData>
{
    protected override void Check(MapData map)
    {
        var chapters = map.tutorial.tutorialChapters;
        var before = map.tutorial.beforeBattleChapters;
        Expect(before.Length == 0 || chapters.Length > 0, "tutorial.beforeBattleChapters",
            "A lesson with chapters before the battle also needs chapters in the battle");
        for (var i = 0; i < before.Length; i++)
            for (var j = 0; j < before[i].steps.Length; j++)
            {
                var path = $"tutorial.beforeBattleChapters.{i}.steps.{j}";
                Expect(before[i].steps[j] is ActingStep, path, "Before the battle steps can't wait, or start other chapters");
                CheckStep(map, before[i].steps[j], path);
            }
        for (var i = 0; i < chapters.Length; i++)
        {
            var path = $"tutorial.tutorialChapters.{i}";
            Expect(chapters[i].steps.Length > 0, path, "A chapter needs steps");
            // FindIndex returns the first chapter of that name, so the error appears at each later
            // one, not at the first.
            Expect(Array.FindIndex(chapters, other => other.name == chapters[i].name) == i, path, $"There are two chapters \"{chapters[i].name}\"");
            // Each chapter is tested as a starting point, so every member of a circle is reported,
            // but not a chapter that merely leads into one.
            Expect(!LeadsBack(chapters, chapters[i]), path, "These chapters start each other in a circle. Let one of them wait for something");
            for (var j = 0; j < chapters[i].steps.Length; j++) CheckStep(map, chapters[i].steps[j], $"{path}.steps.{j}");
        }
    }

    private void CheckStep(MapData map, TutorialAction step, string path)
    {
        // Chapters to dismiss must exist as well as those to start. Other kinds of steps name no
        // chapters here.
        foreach (var name in step is GOTOChapter next ? next.gotoChapters.Concat(next.chaptersToDismiss) : [])
            Expect(Array.Exists(map.tutorial.tutorialChapters, chapter => chapter.name == name), path, $"There is no chapter \"{name}\"");
        foreach (var error in MissingPoints.Find(step, map)) Expect(false, path, error);
        Expect(step is not WaitingStep { atMost: <= 0 }, path, "The longest time to wait is missing, in case the player does something else");
    }

    /// <summary>
    /// The search begins with what the first chapter starts, not with itself, so finding its name
    /// proves a circle: A starts B, and B starts A. A chapter that starts itself is found too.
    /// </summary>
    private static bool LeadsBack(MapTutorialModule.Chapter[] chapters, MapTutorialModule.Chapter first)
    {
        var seen = new HashSet<string>();
        var next = new Stack<string>(FindAtOnce(first));
        while (next.TryPop(out var name))
        {
            if (name == first.name) return true;
            // Without this, a circle that leaves out the first chapter would never end, such as A
            // to B, B to C and C to B.
            if (!seen.Add(name)) continue;
            foreach (var chapter in chapters)
                if (chapter.name == name)
                    foreach (var further in FindAtOnce(chapter)) next.Push(further);
        }
        return false;
    }

    /// <summary>Returns the chapters that this chapter starts before it waits for anything.</summary>
    private static IEnumerable<string> FindAtOnce(MapTutorialModule.Chapter chapter)
        => chapter.steps.TakeWhile(step => step is not (WaitingStep or Wait)).OfType<GOTOChapter>().SelectMany(step => step.gotoChapters);
}
