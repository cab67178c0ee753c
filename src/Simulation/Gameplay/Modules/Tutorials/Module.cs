using VL2.Database.Map;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Gameplay.Modules.Tutorials;

/// <summary>
/// Leads through the lesson of the map, step by step. What a player sees of it follows from <see cref="values"/>. When it is over, or the player
/// wants no lesson, all that it has held back is free. Whoever wants it harder has learnt already.
/// </summary>
public sealed class Module(Battle battle) : ModuleBase(battle)
{
    private readonly MapTutorialModule.Chapter[] script = battle.setup.isLesson ? battle.map.tutorial.tutorialChapters : [];

    public ref Values values => ref battle.currentState.lesson.value;

    /// <summary>Lessons go on at their own pace, also where the battle is slowed down for them.</summary>
    public override ModuleGroup group => ModuleGroup.Common;

    public bool isRunning => values.isRunning;

    /// <summary>Who learns.</summary>
    public Player pupil => battle.FindPlayer(PlayerType.Player);

    /// <summary>What the last step of a kind says or shows; none when there is nothing.</summary>
    /// <param name="number">Of the step, from <see cref="values"/>.</param>
    public T? Find<T>(int number) where T : TutorialAction
    {
        foreach (var chapter in script)
        {
            if (number <= chapter.steps.Length) return number > 0 ? chapter.steps[number - 1] as T : null;
            number -= chapter.steps.Length;
        }
        return null;
    }

    /// <summary>The first chapter begins before anybody sees the match.</summary>
    public override void OnLoadEnd()
    {
        battle.currentState.chapters.Allocate(script.Length);
        if (script.Length == 0) return;
        (values.isRunning, values.flagsBefore) = (true, battle.values.flags);
        Start(0);
        AdvanceTick(0);
    }

    public override void AdvanceTick(float deltaTime)
    {
        if (!values.isRunning) return;
        var isOver = true;
        for (var i = 0; i < script.Length; i++) isOver &= !Go(i, deltaTime);
        if (isOver) End();
    }

    /// <summary>Gives the match back to the player.</summary>
    internal void End()
    {
        if (!values.isRunning) return;
        for (var i = 0; i < script.Length; i++) Stop(i);
        battle.values.flags = values.flagsBefore;
        battle.time.scales.ChangeTo(ModuleGroup.Gameplay, 1, seconds: 0);
        if (pupil.values.energy.minSkillEnergy > 0) pupil.energy.SetEndless(false);
        foreach (var player in battle.players.players)
            if ((values.invinciblePlayers >> player.index & 1) != 0) player.values.isInvincible = false;
        foreach (var point in battle.gameplay.points)
        {
            point.EnableAllowFlags(Gameplay.PointInfo.AllowType.All);
            if (values.slowedPoints.Contains(point.index)) point.houseModule.values.productionSpeedCoefficient = 100;
        }
        values = default;
    }

    /// <summary>Starts a chapter, or begins it anew.</summary>
    internal void Start(string name)
    {
        for (var i = 0; i < script.Length; i++)
            if (script[i].name == name) Start(i);
    }

    internal void Dismiss(string name)
    {
        for (var i = 0; i < script.Length; i++)
            if (script[i].name == name) Stop(i);
    }

    /// <summary>Tells the steps at work what has happened.</summary>
    /// <param name="player">Who has done it. Of most things only those of the pupil count.</param>
    internal void Hear(Player player, in LessonNews news)
    {
        if (!values.isRunning || (news.what is not (LessonEvent.Caught or LessonEvent.TowerFired) && player != pupil)) return;
        if (news.what == LessonEvent.ShareChosen) values.chosenShare = news.count;
        for (var i = 0; i < script.Length; i++)
        {
            ref var chapter = ref battle.currentState.chapters[i];
            if (chapter.isRunning && chapter.step < script[i].steps.Length)
                chapter.hasHappened |= script[i].steps[chapter.step].Hears(new(this, i), news);
        }
    }

    /// <summary>The number of the step at which a chapter is, among those of all chapters.</summary>
    internal int GetNumber(int chapter)
    {
        var number = battle.currentState.chapters[chapter].step + 1;
        for (var i = 0; i < chapter; i++) number += script[i].steps.Length;
        return number;
    }

    private void Start(int index)
    {
        Stop(index);
        battle.currentState.chapters[index] = new() { isRunning = true };
    }

    private void Stop(int index)
    {
        ref var chapter = ref battle.currentState.chapters[index];
        if (chapter.isRunning && chapter.step < script[index].steps.Length) script[index].steps[chapter.step].Stop(new(this, index));
        chapter = default;
    }

    /// <summary>Does all steps of a chapter that need no time, up to one that does.</summary>
    /// <returns>Whether the chapter goes on.</returns>
    private bool Go(int index, float deltaTime)
    {
        ref var chapter = ref battle.currentState.chapters[index];
        var steps = script[index].steps;
        while (chapter.isRunning && chapter.step < steps.Length)
        {
            var step = steps[chapter.step];
            // whoever starts others, maybe itself, leaves the rest for the next tick: so no circle can hold the match up
            if (step is GOTOChapter) return LeadOn(index, step);
            if (!step.Do(new(this, index), deltaTime)) return true;
            if (!values.isRunning) return false;
            chapter = new() { isRunning = true, step = chapter.step + 1 };
        }
        chapter = default;
        return false;
    }

    /// <summary>The chapter goes on behind the step, unless that has ended it or begun it anew.</summary>
    private bool LeadOn(int index, TutorialAction step)
    {
        ref var chapter = ref battle.currentState.chapters[index];
        var next = chapter.step + 1;
        chapter.step = int.MaxValue;
        step.Do(new(this, index), 0);
        if (chapter is { isRunning: true, step: int.MaxValue }) chapter = new() { isRunning = true, step = next };
        return true;
    }

    public struct Values
    {
        public bool isRunning;

        // The numbers of the last steps that have said or shown something; 0 for none.
        public int sentence;
        public int finger;
        public int light;
        public InterfaceParts hidden;

        /// <summary>What the lesson has chosen for the player, and what the player sends now: in percent.</summary>
        public int givenShare;
        public int chosenShare;
        public BattleFlags flagsBefore;

        /// <summary>The computer players give no orders. Their script can let them sleep longer.</summary>
        public bool areBotsResting;

        /// <summary>Those whose houses raise soldiers in another pace.</summary>
        public PointSet slowedPoints;

        /// <summary>A bit for each player whom the lesson protects.</summary>
        public int invinciblePlayers;
    }

    /// <summary>How far a chapter has come, and what the step at work remembers.</summary>
    public struct Chapter
    {
        public bool isRunning;
        public int step;

        /// <summary>Seconds since the step began.</summary>
        public float time;
        public bool hasHappened;
        public int count;
        public float given;
    }
}
