using KX;
using KX.Content;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

// Steps that change what players see. Texts, fingers, highlights and camera positions last until the next step of the same class, or until the lesson
// ends.

/// <summary>Shows a short sentence.</summary>
public sealed class Say : ActingStep
{
    public LocalizationKey text;

    /// <summary>The sentences for players with a gamepad or a touch screen; empty to use <see cref="text"/>.</summary>
    public LocalizationKey gamepadText;
    public LocalizationKey touchText;

    /// <summary>The sentence for players with a keyboard who haven't clicked with the mouse yet.</summary>
    public LocalizationKey keyboardText;

    protected override void Act(RunningStep step) => step.lessons.values.sentence = step.number;
}

/// <summary>Shows the player what to do, usually with an animated finger.</summary>
public sealed class FingerTip : ActingStep
{
    public FingerTask task;

    /// <summary>
    /// The buildings to send from, to upgrade, to convert or to select. If this is empty, the game chooses suitable ones, but not for
    /// <see cref="FingerTask.Gather"/>.
    /// </summary>
    [PointIndex] public int[] from = [];
    [PointIndex] public int to = -1;
    public SkillSlotType skillSlot;

    /// <summary>The type into which the player converts the building.</summary>
    public PointInfo.Type type;

    protected override void Act(RunningStep step) => step.lessons.values.finger = step.number;
}

/// <summary>Highlights some buildings.</summary>
public sealed class Highlight : ActingStep
{
    [PointIndex] public int[] points = [];

    protected override void Act(RunningStep step) => step.lessons.values.light = step.number;
}

/// <summary>Moves the camera to a place and zooms. With the default values, players control the view again.</summary>
public sealed class CameraScale : ActingStep
{
    public Vector2 targetPosition;

    /// <summary>The zoom factor; 1 for the usual zoom.</summary>
    [Limits(0.5, 5)] public float targetScale = 1;

    /// <summary>Seconds for the movement; 0 for the usual speed.</summary>
    public float duration;

    public bool leadsAnywhere => targetScale != 1 || targetPosition != Vector2.zero;

    protected override void Act(RunningStep step) => step.lessons.values.view = step.number;
}

/// <summary>Starts the <c>movers</c> of the map's scenery that wait for this trigger.</summary>
public sealed class AnimationTrigger : ActingStep
{
    public string triggerName = "";

    protected override void Act(RunningStep step) => step.lessons.FireTrigger(triggerName);
}

/// <summary>On touch screens, keeps players from changing whether a drag selects several buildings, or allows it again.</summary>
public sealed class MultiselectIgnoreModeChange : ActingStep
{
    public bool ignoreChangeMode = true;

    protected override void Act(RunningStep step) => step.lessons.values.ignoresMultiselect = ignoreChangeMode;
}

/// <summary>On touch screens, sets whether a drag selects several buildings.</summary>
public sealed class SetForceMultiselectMode : ActingStep
{
    public bool multiselectOn = true;

    protected override void Act(RunningStep step) => (step.lessons.values.gathering, step.lessons.values.isGathering) = (step.number, multiselectOn);
}

/// <summary>Hides parts of the interface that would only confuse, or shows them again. All of them return when the lesson is over.</summary>
public sealed class ShowHideComponent : ActingStep
{
    public InterfaceParts parts;
    public bool visible;

    protected override void Act(RunningStep step)
    {
        ref var hidden = ref step.lessons.values.hidden;
        hidden = visible ? hidden & ~parts : hidden | parts;
    }
}

/// <summary>Hides parts of what is shown at some buildings, or shows them again. All of them return when the lesson is over.</summary>
public sealed class ShowHidePointComponent : ActingStep
{
    [PointIndex] public int[] points = [];
    public BuildingSigns parts;
    public bool visible;

    protected override void Act(RunningStep step)
    {
        ref var values = ref step.lessons.values;
        foreach (var index in points)
        {
            if (parts.HasFlag(BuildingSigns.Count)) values.hiddenCounts = values.hiddenCounts.With(index, !visible);
            if (parts.HasFlag(BuildingSigns.Arrow)) values.hiddenArrows = values.hiddenArrows.With(index, !visible);
            if (parts.HasFlag(BuildingSigns.Alarm)) values.hiddenAlarms = values.hiddenAlarms.With(index, !visible);
        }
    }
}

/// <summary>What the finger can demonstrate.</summary>
public enum FingerTask
{
    None,

    /// <summary>The finger sends an army.</summary>
    Send,

    /// <summary>The finger points at the button for sending only half of a garrison.</summary>
    SendPart,

    /// <summary>The finger upgrades a building.</summary>
    Upgrade,

    /// <summary>The finger chooses another type in the menu of a building or, without a type, its next level.</summary>
    Convert,

    /// <summary>The finger casts a skill.</summary>
    Cast,

    /// <summary>The finger selects several villages for one order.</summary>
    Gather,
}

/// <summary>Parts of the interface that a lesson can hide.</summary>
[Flags]
public enum InterfaceParts
{
    None = 0,
    PlayersBar = 1,
    Clock = 2,
    Skills = 4,
    Share = 8,
    Strength = 16,
    All = 31,

    /// <summary>
    /// The menu button for touch screens. It isn't part of <see cref="All"/>, because players may have no other way to open the menu.
    /// </summary>
    Menu = 32,
}

/// <summary>What is shown at a building, in addition to the building itself.</summary>
[Flags]
public enum BuildingSigns
{
    None = 0,

    /// <summary>The number of units inside.</summary>
    Count = 1,

    /// <summary>The arrow that shows that the building can be upgraded.</summary>
    Arrow = 2,

    /// <summary>The alarm that shows that enemies are coming.</summary>
    Alarm = 4,
    All = 7,
}
