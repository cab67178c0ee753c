using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Tutorials;

/// <summary>
/// Leads through the lesson of the map, step by step. What a player sees of it follows from <see cref="values"/>. When it is over, or the player
/// wants no lesson, all that it has held back is free. There is no lesson on higher difficulties: whoever chooses them has learnt already.
/// </summary>
public sealed class TutorialsModule(Battle battle) : ModuleBase(battle)
{
    public ref Values values => ref battle.currentState.lesson.value;

    /// <summary>Lessons go on at their own pace, also where the battle is slowed down for them.</summary>
    public override ModuleGroup group => ModuleGroup.Common;

    public bool isRunning => values.isRunning;

    /// <summary>The player who learns.</summary>
    public Player pupil => battle.FindPlayer(PlayerType.Player);

    internal Chapters chapters => field ??= new(this, battle.setup.isLesson ? battle.map.tutorial : new());

    /// <summary>The names by which the lesson sets off things on the map.</summary>
    private string[] triggers
        => field ??= battle.setup.isLesson ? [.. battle.map.tutorial.FindSteps<AnimationTrigger>().Select(step => step.triggerName).Distinct()] : [];

    /// <summary>What the player is shown to do at the moment.</summary>
    public FingerTip? finger => Find<FingerTip>(values.finger);

    /// <summary>Whether the match rests until the player has read the last sentence.</summary>
    public bool isExplaining => IsAtWork<WaitForClick>();

    /// <summary>Whether the lesson is at such a step.</summary>
    public bool IsAtWork<T>() where T : TutorialAction => isRunning && chapters.FindAtWork().Any(step => step is T);

    /// <summary>What the last step of a kind says or shows; none when there is nothing.</summary>
    /// <param name="number">The number of the step, from <see cref="values"/>.</param>
    public T? Find<T>(int number) where T : TutorialAction => chapters.FindStep(number) as T;

    /// <returns>The seconds since the lesson has set off things of this name on the map; 0 before.</returns>
    public float FindTimeOf(string trigger)
        => Array.IndexOf(triggers, trigger) is >= 0 and var index && battle.currentState.lessonTriggers[index] is > 0 and var next
            ? battle.time.GetDeltaTime(next - 1, battle.tick) : 0;

    /// <summary>The first chapter begins before anybody sees the match.</summary>
    public override void OnLoadEnd()
    {
        battle.currentState.lessonTriggers.Allocate(triggers.Length);
        values.flagsBefore = battle.values.flags;
        values.serviceTimeScale = 1;
        values.isRunning = chapters.Begin();
        if (!values.isRunning) values = default;
        AdvanceTick(0);
    }

    public override void AdvanceTick(float deltaTime)
    {
        if (!values.isRunning) return;
        if (values.energyPerSecond > 0) pupil.energy.AddEnergy(values.energyPerSecond * deltaTime);
        if (values.mostEnergy > 0 && pupil.energy.skillEnergy > values.mostEnergy) pupil.energy.Set(values.mostEnergy);
        if (!chapters.Advance(deltaTime)) End();
    }

    /// <summary>Whether the lesson lets the player send soldiers from one building to another.</summary>
    public bool Allows(Player player, int from, int to)
        => !isRunning || player != pupil || chapters.FindAtWork().All(step => step.Allows(from, to));

    /// <summary>Whether the lesson lets the player give an order to so many buildings at once.</summary>
    public bool AllowsOrderTo(Player player, int buildings)
        => !isRunning || player != pupil || chapters.FindAtWork().All(step => buildings >= step.leastBuildings);

    /// <summary>Whether the player may build this. While the lesson waits for them to build something, they can't build anything else.</summary>
    public bool AllowsToBuild(Player player, PointInfo.Type type)
        => player != pupil || values.awaitedUpgrade == PointInfo.Type.None || (values.awaitedUpgrade & type) != 0;

    /// <summary>Gives the match back to the player.</summary>
    internal void End()
    {
        if (!values.isRunning) return;
        chapters.DismissAll();
        battle.values.flags = values.flagsBefore;
        battle.time.scales.ChangeTo(ModuleGroup.Gameplay, 1, seconds: 0);
        if (pupil.values.energy.minSkillEnergy > 0) pupil.energy.SetEndless(false);
        foreach (var player in battle.players.players)
            if ((values.invinciblePlayers >> player.index & 1) != 0) player.values.isInvincible = false;
        foreach (var point in battle.gameplay.points)
        {
            point.EnableAllowFlags(PointInfo.AllowType.All);
            if (values.slowedPoints.Contains(point.index)) point.houseModule.values.productionSpeedCoefficient = 100;
        }
        values = default;
    }

    internal void SetOff(string trigger) => battle.currentState.lessonTriggers[Array.IndexOf(triggers, trigger)] = (int)battle.tick + 1;

    /// <summary>Tells the steps at work what has happened.</summary>
    /// <param name="player">Who has done it. What somebody casts, or does with the interface, only counts of the pupil.</param>
    internal void Hear(Player player, in LessonNews news)
    {
        if (!values.isRunning || (player != pupil && news.what >= LessonEvent.SkillUsed)) return;
        switch (news.what)
        {
            case LessonEvent.Skipped:
                chapters.Skip();
                return;
            case LessonEvent.ChapterChosen:
                chapters.StartOnly(news.count);
                return;
            case LessonEvent.ShareChosen:
                values.chosenShare = news.count;
                break;
            case LessonEvent.UpgradeStarted or LessonEvent.ConvertStarted when player == pupil:
                if (((PointInfo.Type)news.count & values.awaitedUpgrade) != 0) values.awaitedUpgrade = PointInfo.Type.None;
                break;
        }
        chapters.Hear(news);
    }

    /// <summary>A line for each chapter, in their order, for whoever makes the lesson.</summary>
    public IEnumerable<string> DescribeChapters() => chapters.Describe();

    public struct Values
    {
        public bool isRunning;

        // The numbers of the last steps that have said or shown something; 0 for none.
        public int sentence;
        public int finger;
        public int light;
        public int view;
        public InterfaceParts hidden;

        /// <summary>How fast the lesson counts the time for which it waits.</summary>
        public float serviceTimeScale;

        /// <summary>Whether the player can't change if a drag gathers buildings on its way.</summary>
        public bool ignoresMultiselect;

        /// <summary>The last step that has chosen for the player whether a drag gathers buildings, and what it has chosen.</summary>
        public int gathering;
        public bool isGathering;

        // Buildings at which less is seen than ever.
        public PointSet hiddenCounts;
        public PointSet hiddenArrows;
        public PointSet hiddenAlarms;

        /// <summary>What the lesson has chosen for the player, and what the player sends now: in percent.</summary>
        public int givenShare;
        public int chosenShare;
        public BattleFlags flagsBefore;

        /// <summary>Whether the computer players give no orders. Their script can let them sleep longer.</summary>
        public bool areBotsResting;

        /// <summary>The buildings that raise soldiers in another pace.</summary>
        public PointSet slowedPoints;

        /// <summary>What the player shall choose in the menu of a building. Until then that stays open.</summary>
        public PointInfo.Type awaitedUpgrade;

        /// <summary>The energy that the player gets beside the usual one, and where it stops; 0 for nowhere.</summary>
        public float energyPerSecond;
        public float mostEnergy;

        /// <summary>A bit for each player whom the lesson protects.</summary>
        public int invinciblePlayers;
    }
}
