using VL2.Database.Map;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Tutorials;

/// <summary>Runs the steps of a tutorial. Several chapters can run at the same time.</summary>
public sealed class ChapterRunner(TutorialsModule lessons, MapTutorialModule lesson)
{
    /// <summary>All chapters, starting with those that run before the match.</summary>
    private readonly MapTutorialModule.Chapter[] script = [.. lesson.beforeBattleChapters, .. lesson.tutorialChapters];

    private int first => lesson.beforeBattleChapters.Length;

    private StateArray<State> states => lessons.battle.currentState.chapters;

    private StateArray<int> eventsCounts => lessons.battle.currentState.lessonEventsCounts;

    /// <param name="number">The number of the step, as returned by <see cref="GetNumber"/>.</param>
    internal TutorialAction? FindStep(int number)
    {
        foreach (var chapter in script)
        {
            if (number <= chapter.steps.Length) return number > 0 ? chapter.steps[number - 1] : null;
            number -= chapter.steps.Length;
        }
        return null;
    }

    /// <summary>The number of a chapter's current step, counted through all chapters.</summary>
    internal int GetNumber(int chapter) => CountStepsBefore(chapter) + states[chapter].step + 1;

    /// <summary>Runs the chapters for the time before the match, then starts the first chapter of the match itself.</summary>
    /// <returns>False if there are no chapters for the match itself.</returns>
    internal bool Begin()
    {
        states.Allocate(script.Length);
        eventsCounts.Allocate(CountStepsBefore(script.Length));
        if (lesson.tutorialChapters.Length == 0) return false;
        for (var i = 0; i < first; i++) Prepare(i);
        Start(first);
        return true;
    }

    /// <returns>False if the tutorial is over.</returns>
    internal bool Advance(float deltaTime)
    {
        var goesOn = false;
        for (var i = 0; i < script.Length; i++) goesOn |= Go(i, deltaTime);
        if (goesOn) return true;
        Skip(); // each remaining chapter waits for another chapter, which would never start
        return FindRunningSteps().Any();
    }

    /// <summary>Notifies the running chapters of an event.</summary>
    internal void Handle(in TutorialEvent tutorialEvent)
    {
        for (var i = 0; i < script.Length; i++)
            if (IsRunning(i)) Handle(i, tutorialEvent);
    }

    /// <summary>The current steps of all running chapters.</summary>
    internal IEnumerable<TutorialAction> FindRunningSteps()
    {
        for (var i = 0; i < script.Length; i++)
            if (IsRunning(i)) yield return script[i].steps[states[i].step];
    }

    /// <summary>Starts or restarts a chapter.</summary>
    internal void Start(string name)
    {
        for (var i = first; i < script.Length; i++)
            if (script[i].name == name) Start(i);
    }

    /// <param name="chapter">The index among the chapters that run during the match.</param>
    internal void StartOnly(int chapter)
    {
        if (chapter < 0 || chapter >= lesson.tutorialChapters.Length) return;
        DismissAll();
        Start(first + chapter);
    }

    /// <summary>Skips the current step of each running chapter.</summary>
    internal void Skip()
    {
        for (var i = 0; i < script.Length; i++)
        {
            if (!IsRunning(i)) continue;
            script[i].steps[states[i].step].Stop(new(lessons, i));
            states[i] = new() { isRunning = true, step = states[i].step + 1 };
        }
    }

    internal IEnumerable<string> Describe() => lesson.tutorialChapters.Select((chapter, i) => IsRunning(first + i)
        ? $"{chapter.name}: step {states[first + i].step} of {chapter.steps.Length}, {chapter.steps[states[first + i].step].GetType().Name}"
        : $"{chapter.name}: rests");

    /// <summary>Whether a chapter is running or has run before.</summary>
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

    /// <summary>Runs a chapter for the time before the match, without waiting until its steps are done.</summary>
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
    /// Counts an event towards the chapter's current step. If that step doesn't need it, an event that can't easily be repeated counts towards a
    /// later step, because players are often faster than the tutorial.
    /// </summary>
    private void Handle(int index, in TutorialEvent tutorialEvent)
    {
        var steps = script[index].steps;
        var (now, before) = (states[index].step, CountStepsBefore(index));
        for (var i = now; i < (tutorialEvent.isRepeatable ? now + 1 : steps.Length); i++)
        {
            if (steps[i] is not WaitingStep step || eventsCounts[before + i] >= step.minTimes
                || !step.IsWaitingFor(new(lessons, index), tutorialEvent)) continue;
            eventsCounts[before + i]++;
            return;
        }
    }

    private int CountStepsBefore(int chapter)
    {
        var count = 0;
        for (var i = 0; i < chapter; i++) count += script[i].steps.Length;
        return count;
    }

    private bool IsRunning(int index) => states[index].isRunning && states[index].step < script[index].steps.Length;

    private void Start(int index)
    {
        Stop(index);
        states[index] = new() { isRunning = true };
        for (int i = 0, before = CountStepsBefore(index); i < script[index].steps.Length; i++) eventsCounts[before + i] = 0;
    }

    private void Stop(int index)
    {
        if (IsRunning(index)) script[index].steps[states[index].step].Stop(new(lessons, index));
        End(index);
    }

    private void End(int index) => states[index] = new() { isOver = states[index].isRunning || states[index].isOver };

    /// <summary>Runs the steps of a chapter until a step needs time.</summary>
    /// <returns>False if the chapter is over, or waits for another chapter to begin.</returns>
    private bool Go(int index, float deltaTime)
    {
        ref var chapter = ref states[index];
        while (IsRunning(index))
        {
            var step = script[index].steps[chapter.step];
            // after a step that starts or ends chapters, this chapter waits for the next tick, so that a chapter that restarts itself can't block the
            // match
            if (step is GOTOChapter) return RunChapterStep(index, step);
            if (!step.Do(new(lessons, index), deltaTime)) return true;
            if (!lessons.isRunning) return false;
            chapter = new() { isRunning = true, step = chapter.step + 1 };
        }
        End(index);
        return false;
    }

    /// <summary>Runs a step that starts or ends chapters, possibly even its own chapter.</summary>
    /// <returns>False while the step waits for another chapter to begin.</returns>
    private bool RunChapterStep(int index, TutorialAction step)
    {
        ref var chapter = ref states[index];
        var now = chapter.step;
        chapter.step = int.MaxValue;
        var isDone = step.Do(new(lessons, index), 0);
        if (chapter is { isRunning: true, step: int.MaxValue }) chapter = new() { isRunning = true, step = isDone ? now + 1 : now };
        return isDone;
    }

    /// <summary>The progress of a chapter, and the state of its current step.</summary>
    public struct State
    {
        public bool isRunning;

        /// <summary>Whether the chapter has finished or was stopped.</summary>
        public bool isOver;
        public int step;

        /// <summary>Seconds since the start of the step.</summary>
        public float time;
        public float given;
    }
}

/// <summary>A running step in a match.</summary>
/// <param name="chapter">The index of its chapter among all chapters of the tutorial.</param>
public readonly record struct RunningStep(TutorialsModule lessons, int chapter)
{
    public Battle battle => lessons.battle;

    public ref ChapterRunner.State memory => ref battle.currentState.chapters[chapter];

    /// <summary>The number of the step, counted through all chapters.</summary>
    public int number => lessons.chapters.GetNumber(chapter);

    /// <summary>How many events have been counted for the step. Some of them may have happened before it started.</summary>
    public int eventsCount => battle.currentState.lessonEventsCounts[number - 1];

    public PointInfo? Find(int point) => battle.gameplay.GetPointInfo(point);
}
