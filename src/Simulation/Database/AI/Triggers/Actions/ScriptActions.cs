using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Actions;

/// <summary>Switches groups of the script's triggers on or off.</summary>
public sealed class ActionGroupSetState : ActionInfoBase
{
    public bool enabledState = true;
    public bool all;
    public int[] groupIndexes = [];
    public string[] groupNames = [];

    internal override void UseAction(TriggerItem script)
        => script.SetGroupsEnabled(enabledState, (group, index) => all || groupIndexes.Contains(index) || groupNames.Contains(group.comment));
}

public sealed class ActionSetTimer : ActionInfoBase, ITimerReference
{
    public string timerName = "";

    /// <summary>In seconds.</summary>
    public float value;
    public TimerAction action;

    string ITimerReference.timerName => timerName;

    internal override void UseAction(TriggerItem script)
    {
        ref var timer = ref script.GetTimer(timerName);
        switch (action)
        {
            case TimerAction.Start: timer = new() { isStarted = true, time = value, duration = value }; break;
            case TimerAction.Pause: timer.isStarted = false; break;
            case TimerAction.Reset: (timer.isArrived, timer.time) = (false, timer.duration); break;
        }
    }

    public enum TimerAction
    {
        /// <summary>Starts the timer with the given number of seconds.</summary>
        Start,
        Pause,

        /// <summary>Sets the timer back to its full duration. It keeps running, or stays paused.</summary>
        Reset,
    }
}

public sealed class ActionSetValue : ActionInfoBase, IValueReference
{
    public string valueName = "";
    public ValueAction action;
    public int value;

    string IValueReference.valueName => valueName;

    internal override void UseAction(TriggerItem script)
    {
        ref var now = ref script.GetValue(valueName);
        now = unchecked(action switch
        {
            ValueAction.Set => value,
            ValueAction.Increase => now + value,
            ValueAction.Decrease => now - value,
            ValueAction.Multiply => now * value,
            _ => value switch { 0 => 0, -1 => -now, _ => now / value },
        });
    }

    public enum ValueAction
    {
        Set,
        Increase,
        Decrease,
        Multiply,

        /// <summary>Division by 0 gives 0.</summary>
        Devide,
    }
}

/// <summary>Slows down or speeds up the time of the match.</summary>
public sealed class ActionSetTimeScale : ActionInfoBase
{
    public float scale = 1;

    /// <summary>In seconds.</summary>
    public float switchDuration = 0.2f;
    public ModuleGroup group = ModuleGroup.Gameplay;

    internal override void UseAction(TriggerItem script) => script.battle.time.scales.ChangeTo(group, scale, switchDuration);
}

/// <summary>Signals the map's tutorial to continue after a <see cref="Map.TutorialActions.WaitNextPanel"/>.</summary>
public sealed class ActionShowNextPanel : ActionInfoBase
{
    internal override void UseAction(TriggerItem script) => script.values.shownPanels++;
}
