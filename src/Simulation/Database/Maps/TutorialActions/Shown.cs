using KX;
using KX.Content;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

// Steps that change what players see. Each shows something until the next step of its kind; one with nothing to show only ends the last.

/// <summary>Says a short sentence.</summary>
public sealed class Say : ActingStep
{
    public LocalizationKey text;

    /// <summary>The sentence for whoever plays with a gamepad or with their fingers, where that makes a difference.</summary>
    public LocalizationKey gamepadText;
    public LocalizationKey touchText;

    /// <summary>The sentence for somebody who has only used keys so far, where these aren't enough.</summary>
    public LocalizationKey keyboardText;

    protected override void Act(RunningStep at) => at.lessons.values.sentence = at.number;
}

/// <summary>A finger shows what to do with the mouse, or with whatever the player holds.</summary>
public sealed class FingerTip : ActingStep
{
    public FingerTask task;

    /// <summary>The villages from which to send, or the building to press. Without any: those that are good for it at the moment.</summary>
    [PointIndex] public int[] from = [];
    [PointIndex] public int to = -1;
    public SkillSlotType skillSlot;

    /// <summary>The kind that the pressed building shall become.</summary>
    public PointInfo.Type type;

    protected override void Act(RunningStep at) => at.lessons.values.finger = at.number;
}

/// <summary>Lets some buildings stand out.</summary>
public sealed class Highlight : ActingStep
{
    [PointIndex] public int[] points = [];

    protected override void Act(RunningStep at) => at.lessons.values.light = at.number;
}

/// <summary>
/// Leads the eye: the view comes near to a place or, on a land larger than the screen, only goes there. Without both players look where they like.
/// </summary>
public sealed class CameraScale : ActingStep
{
    public Vector2 targetPosition;

    /// <summary>1 for as much of the land as ever. From very far away all the land that there could be would have to be painted.</summary>
    [Limits(0.5, 5)] public float targetScale = 1;

    /// <summary>The seconds in which the view gets there; 0 for its usual pace.</summary>
    public float duration;

    public bool leadsAnywhere => targetScale != 1 || targetPosition != Vector2.zero;

    protected override void Act(RunningStep at) => at.lessons.values.view = at.number;
}

/// <summary>Sets off those things on the map that wait for this name: the `movers` of its scenery.</summary>
public sealed class AnimationTrigger : ActingStep
{
    public string triggerName = "";

    protected override void Act(RunningStep at) => at.lessons.SetOff(triggerName);
}

/// <summary>
/// Fixes for whoever plays with their fingers whether a drag gathers buildings on its way, or lets them change it again. So nobody who learns to send
/// one army sends three by mistake.
/// </summary>
public sealed class MultiselectIgnoreModeChange : ActingStep
{
    public bool ignoreChangeMode = true;

    protected override void Act(RunningStep at) => at.lessons.values.ignoresMultiselect = ignoreChangeMode;
}

/// <summary>Lets the next drags of whoever plays with their fingers gather buildings on their way, or send from one alone.</summary>
public sealed class SetForceMultiselectMode : ActingStep
{
    public bool multiselectOn = true;

    protected override void Act(RunningStep at)
        => (at.lessons.values.gathering, at.lessons.values.isGathering) = (at.number, multiselectOn);
}

/// <summary>Takes parts of the interface away that would only confuse, or gives them back. All of them come back when the lesson is over.</summary>
public sealed class ShowHideComponent : ActingStep
{
    public InterfaceParts parts;
    public bool visible;

    protected override void Act(RunningStep at)
    {
        ref var hidden = ref at.lessons.values.hidden;
        hidden = visible ? hidden & ~parts : hidden | parts;
    }
}

/// <summary>Takes parts of what is seen at some buildings away, or gives them back. All of them come back when the lesson is over.</summary>
public sealed class ShowHidePointComponent : ActingStep
{
    [PointIndex] public int[] points = [];
    public PointParts parts;
    public bool visible;

    protected override void Act(RunningStep at)
    {
        ref var values = ref at.lessons.values;
        foreach (var index in points)
        {
            if (parts.HasFlag(PointParts.Count)) values.hiddenCounts = values.hiddenCounts.With(index, !visible);
            if (parts.HasFlag(PointParts.Arrow)) values.hiddenArrows = values.hiddenArrows.With(index, !visible);
            if (parts.HasFlag(PointParts.Alarm)) values.hiddenAlarms = values.hiddenAlarms.With(index, !visible);
        }
    }
}

/// <summary>What a finger can show.</summary>
public enum FingerTask
{
    None,

    /// <summary>The finger sends an army.</summary>
    Send,

    /// <summary>The finger sends only a part of those at home.</summary>
    SendPart,

    /// <summary>The finger lets a building grow.</summary>
    Upgrade,

    /// <summary>The finger chooses another kind of building in the menu of one, or without a type its next level.</summary>
    Convert,

    /// <summary>The finger casts a skill on a building, or on the army of an enemy.</summary>
    Cast,

    /// <summary>The finger chooses several villages for one order.</summary>
    Gather,
}

/// <summary>Parts of the interface that a lesson can do without.</summary>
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

    /// <summary>The way out for fingers. Nobody loses it with all the others: keys and gamepads always have theirs.</summary>
    Menu = 32,
}

/// <summary>What is seen at a building beside itself.</summary>
[Flags]
public enum PointParts
{
    None = 0,

    /// <summary>How many are inside.</summary>
    Count = 1,

    /// <summary>The arrow which says that the building can grow.</summary>
    Arrow = 2,

    /// <summary>The alarm which says that enemies are coming.</summary>
    Alarm = 4,
    All = 7,
}
