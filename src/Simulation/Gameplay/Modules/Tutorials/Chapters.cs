using VL2.Database.Map;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Tutorials;

/// <summary>Goes through the steps of a lesson. Several of its chapters can go on at the same time.</summary>
public sealed class Chapters(TutorialsModule lessons, MapTutorialModule lesson)
{
    /// <summary>All chapters. Those before the battle come first.</summary>
    private readonly MapTutorialModule.Chapter[] script = [.. lesson.beforeBattleChapters, .. lesson.tutorialChapters];

    private int first => lesson.beforeBattleChapters.Length;

    private StateArray<State> states => lessons.battle.currentState.chapters;

    private StateArray<int> deeds => lessons.battle.currentState.lessonDeeds;

    /// <param name="number">The number of the step, as <see cref="GetNumber"/> tells it.</param>
    internal TutorialAction? FindStep(int number)
    {
        foreach (var chapter in script)
        {
            if (number <= chapter.steps.Length) return number > 0 ? chapter.steps[number - 1] : null;
            number -= chapter.steps.Length;
        }
        return null;
    }

    /// <summary>The number of the step at which a chapter is, among those of all chapters.</summary>
    internal int GetNumber(int chapter) => CountStepsBefore(chapter) + states[chapter].step + 1;

    /// <summary>Begins with the first chapter, which starts the others.</summary>
    /// <returns>False when there is none.</returns>
    internal bool Begin()
    {
        states.Allocate(script.Length);
        deeds.Allocate(CountStepsBefore(script.Length));
        if (lesson.tutorialChapters.Length == 0) return false;
        for (var i = 0; i < first; i++) Prepare(i);
        Start(first);
        return true;
    }

    /// <returns>Whether any chapter goes on.</returns>
    internal bool Advance(float deltaTime)
    {
        var goesOn = false;
        for (var i = 0; i < script.Length; i++) goesOn |= Go(i, deltaTime);
        if (goesOn) return true;
        Skip(); // whoever is left waits for a chapter that nobody starts any more
        return FindAtWork().Any();
    }

    /// <summary>Tells the chapters at work what has happened.</summary>
    internal void Hear(in LessonNews news)
    {
        for (var i = 0; i < script.Length; i++)
            if (IsAtWork(i)) Hear(i, news);
    }

    /// <summary>The steps at which the chapters are.</summary>
    internal IEnumerable<TutorialAction> FindAtWork()
    {
        for (var i = 0; i < script.Length; i++)
            if (IsAtWork(i)) yield return script[i].steps[states[i].step];
    }

    /// <summary>Starts a chapter, or begins it anew.</summary>
    internal void Start(string name)
    {
        for (var i = first; i < script.Length; i++)
            if (script[i].name == name) Start(i);
    }

    /// <param name="chapter">The place of the chapter among those of the battle.</param>
    internal void StartOnly(int chapter)
    {
        if (chapter < 0 || chapter >= lesson.tutorialChapters.Length) return;
        DismissAll();
        Start(first + chapter);
    }

    /// <summary>Lets all chapters go on with their next steps.</summary>
    internal void Skip()
    {
        for (var i = 0; i < script.Length; i++)
        {
            if (!IsAtWork(i)) continue;
            script[i].steps[states[i].step].Stop(new(lessons, i));
            states[i] = new() { isRunning = true, step = states[i].step + 1 };
        }
    }

    internal IEnumerable<string> Describe() => lesson.tutorialChapters.Select((chapter, i) => IsAtWork(first + i)
        ? $"{chapter.name}: step {states[first + i].step} of {chapter.steps.Length}, {chapter.steps[states[first + i].step].GetType().Name}"
        : $"{chapter.name}: rests");

    /// <summary>Whether a chapter goes on, or has done so before.</summary>
    internal bool HasBegun(string name)
    {
        for (var i = first; i < script.Length; i++)
            if (script[i].name == name && states[i] is { isRunning: true } or { isOver: true }) return true;
        return false;
    }

    internal void Dismiss(string name)
    {
        for (var i = 0; i < script.Length; i++)
            if (script[i].name == name) Stop(i);
    }

    internal void DismissAll()
    {
        for (var i = 0; i < script.Length; i++) Stop(i);
    }

    /// <summary>Does all steps of a chapter before the battle. Whatever one would wait for can't happen then.</summary>
    private void Prepare(int index)
    {
        for (var step = 0; step < script[index].steps.Length; step++)
        {
            states[index] = new() { step = step };
            if (script[index].steps[step] is not GOTOChapter) script[index].steps[step].Do(new(lessons, index), 0);
        }
        states[index] = default;
    }

    /// <summary>
    /// Notes what has happened for the step at work or, if it can't happen again, for the next one that would wait for it: people are often faster
    /// than a lesson, and whoever has sent everybody has nobody left to send.
    /// </summary>
    private void Hear(int index, in LessonNews news)
    {
        var steps = script[index].steps;
        var (now, before) = (states[index].step, CountStepsBefore(index));
        for (var i = now; i < (news.canComeAgain ? now + 1 : steps.Length); i++)
        {
            if (steps[i] is not WaitingStep step || deeds[before + i] >= step.leastTimes || !step.Hears(new(lessons, index), news)) continue;
            deeds[before + i]++;
            return;
        }
    }

    private int CountStepsBefore(int chapter)
    {
        var count = 0;
        for (var i = 0; i < chapter; i++) count += script[i].steps.Length;
        return count;
    }

    private bool IsAtWork(int index) => states[index].isRunning && states[index].step < script[index].steps.Length;

    private void Start(int index)
    {
        Stop(index);
        states[index] = new() { isRunning = true };
        for (int i = 0, before = CountStepsBefore(index); i < script[index].steps.Length; i++) deeds[before + i] = 0;
    }

    private void Stop(int index)
    {
        if (IsAtWork(index)) script[index].steps[states[index].step].Stop(new(lessons, index));
        End(index);
    }

    private void End(int index) => states[index] = new() { isOver = states[index].isRunning || states[index].isOver };

    /// <summary>Does all steps of a chapter that need no time, up to one that does.</summary>
    /// <returns>Whether the chapter goes on.</returns>
    private bool Go(int index, float deltaTime)
    {
        ref var chapter = ref states[index];
        while (IsAtWork(index))
        {
            var step = script[index].steps[chapter.step];
            // whoever starts others, maybe itself, leaves the rest for the next tick: so no circle can hold the match up
            if (step is GOTOChapter) return LeadOn(index, step);
            if (!step.Do(new(lessons, index), deltaTime)) return true;
            if (!lessons.isRunning) return false;
            chapter = new() { isRunning = true, step = chapter.step + 1 };
        }
        End(index);
        return false;
    }

    /// <summary>
    /// Does a step that starts and ends other chapters. This one goes on behind it, unless the step has ended it or begun it anew.
    /// </summary>
    /// <returns>False while it waits for another chapter to begin.</returns>
    private bool LeadOn(int index, TutorialAction step)
    {
        ref var chapter = ref states[index];
        var now = chapter.step;
        chapter.step = int.MaxValue;
        var isDone = step.Do(new(lessons, index), 0);
        if (chapter is { isRunning: true, step: int.MaxValue }) chapter = new() { isRunning = true, step = isDone ? now + 1 : now };
        return isDone;
    }

    /// <summary>How far a chapter has come, and what the step at work remembers.</summary>
    public struct State
    {
        public bool isRunning;

        /// <summary>Whether the chapter has ended, or was ended.</summary>
        public bool isOver;
        public int step;

        /// <summary>Seconds since the step began.</summary>
        public float time;
        public float given;
    }
}

/// <summary>A step at work in one match.</summary>
/// <param name="chapter">The place of its chapter in the script.</param>
public readonly record struct RunningStep(TutorialsModule lessons, int chapter)
{
    public Battle battle => lessons.battle;

    public ref Chapters.State memory => ref battle.currentState.chapters[chapter];

    /// <summary>The number by which views find what the step shows.</summary>
    public int number => lessons.chapters.GetNumber(chapter);

    /// <summary>How often that for which the step waits has happened, also before the step began.</summary>
    public int deeds => battle.currentState.lessonDeeds[number - 1];

    public PointInfo? Find(int point) => battle.gameplay.GetPointInfo(point);
}
