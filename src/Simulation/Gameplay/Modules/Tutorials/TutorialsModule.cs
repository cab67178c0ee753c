using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Tutorials;

/// <summary>Runs the tutorial of the map. The user interface reads from <see cref="values"/> what to show.</summary>
public sealed class TutorialsModule(Battle battle) : ModuleBase(battle)
{
    public ref Values values => ref battle.currentState.lesson.value;

    /// <summary>The tutorial keeps its own speed when it slows down the gameplay.</summary>
    public override ModuleGroup group => ModuleGroup.Common;

    public bool isRunning => values.isRunning;

    /// <summary>The player who is taught.</summary>
    public Player pupil => battle.FindPlayer(PlayerType.Player);

    internal ChapterRunner chapters => field ??= new(this, battle.setup.isLesson ? battle.map.tutorial : new());

    /// <summary>The names that the tutorial uses to trigger changes on the map.</summary>
    private string[] triggers
        => field ??= battle.setup.isLesson ? [.. battle.map.tutorial.FindSteps<AnimationTrigger>().Select(step => step.triggerName).Distinct()] : [];

    /// <summary>The step that determines what the finger shows to the player, or null.</summary>
    public FingerTip? finger => Find<FingerTip>(values.finger);

    /// <summary>Whether the match is paused until the player has read the current message.</summary>
    public bool isExplaining => IsStepRunning<WaitForClick>();

    /// <summary>Whether a step of this type is running.</summary>
    public bool IsStepRunning<T>() where T : TutorialAction => isRunning && chapters.FindRunningSteps().Any(step => step is T);

    /// <summary>Finds a step by its number; null if there is none, or if it has another type.</summary>
    /// <param name="number">The number of the step, such as <see cref="Values.finger"/>.</param>
    public T? Find<T>(int number) where T : TutorialAction => chapters.FindStep(number) as T;

    /// <returns>The seconds since the tutorial has triggered the changes with this name; 0 if it hasn't yet.</returns>
    public float FindTimeOf(string trigger)
        => Array.IndexOf(triggers, trigger) is >= 0 and var index && battle.currentState.lessonTriggers[index] is > 0 and var next
            ? battle.time.GetDeltaTime(next - 1, battle.tick) : 0;

    /// <summary>Starts the tutorial, if there is one, and runs its first steps at once.</summary>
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
        if (values.maxEnergy > 0 && pupil.energy.skillEnergy > values.maxEnergy) pupil.energy.Set(values.maxEnergy);
        if (!chapters.Advance(deltaTime)) End();
    }

    /// <summary>Whether the tutorial allows the player to send units from one building to another.</summary>
    public bool Allows(Player player, int from, int to)
        => !isRunning || player != pupil || chapters.FindRunningSteps().All(step => step.Allows(from, to));

    /// <summary>Whether the tutorial allows the player to send units from this many buildings at once. Some steps require several.</summary>
    public bool AllowsOrderTo(Player player, int buildings)
        => !isRunning || player != pupil || chapters.FindRunningSteps().All(step => buildings >= step.minBuildings);

    /// <summary>Whether the tutorial allows the player to build this type of building.</summary>
    public bool AllowsToBuild(Player player, PointInfo.Type type)
        => player != pupil || values.awaitedUpgrade == PointInfo.Type.None || (values.awaitedUpgrade & type) != 0;

    /// <summary>Ends the tutorial and lifts all its restrictions.</summary>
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

    internal void FireTrigger(string trigger) => battle.currentState.lessonTriggers[Array.IndexOf(triggers, trigger)] = (int)battle.tick + 1;

    /// <summary>Notifies the running steps of an event.</summary>
    /// <param name="player">
    /// The player who has caused the event. Skills and actions in the user interface only count for the player who is taught.
    /// </param>
    internal void OnEvent(Player player, in TutorialEvent tutorialEvent)
    {
        if (!values.isRunning || (player != pupil && tutorialEvent.type >= TutorialEventType.SkillUsed)) return;
        switch (tutorialEvent.type)
        {
            case TutorialEventType.Skipped:
                chapters.Skip();
                return;
            case TutorialEventType.ChapterChosen:
                chapters.StartOnly(tutorialEvent.count);
                return;
            case TutorialEventType.ShareChosen:
                values.chosenShare = tutorialEvent.count;
                break;
            case TutorialEventType.UpgradeStarted or TutorialEventType.ConvertStarted when player == pupil:
                if (((PointInfo.Type)tutorialEvent.count & values.awaitedUpgrade) != 0) values.awaitedUpgrade = PointInfo.Type.None;
                break;
        }
        chapters.Handle(tutorialEvent);
    }

    /// <summary>
    /// Describes the progress of each chapter, one per line, for authors of tutorials. Chapters for the time before the match are left out.
    /// </summary>
    public IEnumerable<string> DescribeChapters() => chapters.Describe();

    public struct Values
    {
        public bool isRunning;

        // The numbers of the steps that have last set the sentence, the finger, the highlighted buildings and the camera; 0 for none.
        public int sentence;
        public int finger;
        public int light;
        public int view;
        public InterfaceParts hidden;

        /// <summary>How fast the time of <c>Wait</c> steps passes, as a factor.</summary>
        public float serviceTimeScale;

        /// <summary>Whether the player can't change the setting for selecting several buildings by dragging.</summary>
        public bool ignoresMultiselect;

        /// <summary>
        /// The number of the last step that has set <see cref="isGathering"/>: whether a drag on a touch screen selects several buildings.
        /// </summary>
        public int gathering;
        public bool isGathering;

        // Buildings for which some information is hidden.
        public BuildingSet hiddenCounts;
        public BuildingSet hiddenArrows;
        public BuildingSet hiddenAlarms;

        /// <summary>
        /// The share of a garrison that orders send, in percent: as last set by the tutorial, and as last reported by the user interface.
        /// </summary>
        public int givenShare;
        public int chosenShare;
        public BattleFlags flagsBefore;

        /// <summary>Whether the tutorial keeps the computer players from acting.</summary>
        public bool areBotsResting;

        /// <summary>The buildings with a changed production speed.</summary>
        public BuildingSet slowedPoints;

        /// <summary>The type of building that the player must choose in a building's menu. The menu stays open until then.</summary>
        public PointInfo.Type awaitedUpgrade;

        /// <summary>The player's additional energy per second, and maximum energy; 0 for the hero's own maximum.</summary>
        public float energyPerSecond;
        public float maxEnergy;

        /// <summary>The players whom the tutorial has made invincible, with one bit for each player index.</summary>
        public int invinciblePlayers;
    }
}
