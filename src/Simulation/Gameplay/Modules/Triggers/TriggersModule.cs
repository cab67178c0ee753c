using VL2.Database.AI;
using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Database.AI.TriggerInfo;

namespace VL2.Gameplay.Modules.Triggers;

/// <summary>Runs the script of the map, if there is one.</summary>
public sealed class TriggersModule(Battle battle) : ModuleBase(battle)
{
    private TriggerItem? script;

    /// <summary>The script's timers keep their speed when the gameplay is slowed down.</summary>
    public override ModuleGroup group => ModuleGroup.Common;

    public override void OnLoadEnd()
    {
        if (battle.map.bot.triggerInfo is { } info) script = new(battle, info);
    }

    /// <summary>All spoken lines of the script in their order, with the number of times that each was said.</summary>
    public IEnumerable<(ActionSay line, int times)> said => script?.FindSaid() ?? [];

    /// <summary>How often the script has told the tutorial to continue.</summary>
    public int shownPanels => battle.currentState.triggers.value.shownPanels;

    /// <returns>The seconds since a group of the script was enabled; negative while the group is disabled.</returns>
    public float GetTimeSinceEnabled(string group) => script?.GetTimeSinceEnabled(group) ?? -1;

    /// <summary>Describes the state of the script, for its authors. Empty if there is no script.</summary>
    public IEnumerable<string> Describe() => script?.Describe() ?? [];

    public override void AdvanceTick(float deltaTime) => script?.AdvanceTick(deltaTime);

    /// <summary>Called when a skill has ended, since scripts can wait for that.</summary>
    internal void OnSkillStopped(int item) => battle.currentState.triggers.value.lastStoppedSkill = item;
}

/// <summary>A running script. Its state is part of the match's state, in the order of the elements in the script.</summary>
public sealed class TriggerItem
{
    private readonly TriggerGroup[] groups;
    private readonly string[] timerNames, valueNames;

    /// <summary>All spoken lines, each with the index of its element.</summary>
    private readonly (ActionSay line, int element)[] lines;

    public TriggerItem(Battle battle, TriggerInfo info)
    {
        this.battle = battle;
        groups = info.groups;
        var elements = groups.SelectMany(group => group.elements).ToArray();
        var conditions = elements.SelectMany(element => element.conditions).ToArray();
        object[] parts = [.. conditions, .. elements.SelectMany(element => element.actions)];
        timerNames = [.. parts.OfType<ITimerReference>().Select(part => part.timerName).Distinct()];
        valueNames = [.. parts.OfType<IValueReference>().Select(part => part.valueName).Distinct()];
        lines = [.. from element in elements.Index() from line in element.Item.actions.OfType<ActionSay>() select (line, element.Index)];
        state.triggerGroups.Allocate(groups.Length);
        for (var i = 0; i < groups.Length; i++) state.triggerGroups[i].isEnabled = groups[i].enabled;
        state.triggerElements.Allocate(elements.Length);
        state.triggerConditions.Allocate(conditions.Length);
        for (var i = 0; i < conditions.Length; i++) state.triggerConditions[i].counter = conditions[i].checkCount;
        state.triggerTimers.Allocate(timerNames.Length);
        state.triggerValues.Allocate(valueNames.Length);
    }

    public Battle battle { get; }

    public ref Values values => ref state.triggers.value;

    /// <summary>The player whom the script is written for.</summary>
    public Player person => battle.FindPlayer(PlayerType.Player);

    private BattleState state => battle.currentState;

    public ref TriggerTimer GetTimer(string name) => ref state.triggerTimers[Array.IndexOf(timerNames, name)];

    public ref int GetValue(string name) => ref state.triggerValues[Array.IndexOf(valueNames, name)];

    public PointInfo? FindPoint(int index) => battle.gameplay.GetPointInfo(index);

    public bool IsBot(Player player) => player.isBot && player != person;

    /// <param name="filter">The computer players to return, by their relation to <see cref="person"/>.</param>
    public IEnumerable<Player> GetBots(PlayersModule.PlayersFilter filter)
        => battle.players.players.Where(player => IsBot(player) && battle.players.CompareMyRelations(player, person, filter));

    public void SetGroupsEnabled(bool isEnabled, Func<TriggerGroup, int, bool> isMeant)
    {
        for (var i = 0; i < groups.Length; i++)
            if (isMeant(groups[i], i) && state.triggerGroups[i].isEnabled != isEnabled)
                state.triggerGroups[i] = new() { isEnabled = isEnabled, switchTick = battle.tick };
    }

    internal float GetTimeSinceEnabled(string group)
        => state.triggerGroups[Array.FindIndex(groups, other => other.comment == group)] is { isEnabled: true, switchTick: var tick }
            ? battle.time.GetDeltaTime(tick, battle.tick) : -1;

    internal IEnumerable<(ActionSay line, int times)> FindSaid() => lines.Select(told => (told.line, state.triggerElements[told.element].timesRun));

    /// <summary>Describes each timer, value and group, one per line. Groups are followed by their elements.</summary>
    internal IEnumerable<string> Describe()
    {
        foreach (var name in timerNames) yield return $"Timer {name}: {GetTimer(name)}";
        foreach (var name in valueNames) yield return $"Value {name}: {GetValue(name)}";
        var index = 0;
        for (var i = 0; i < groups.Length; i++)
        {
            yield return $"{$"Group {i} {groups[i].comment}".TrimEnd()}: {(state.triggerGroups[i].isEnabled ? "on" : "off")}";
            foreach (var element in groups[i].elements)
            {
                var times = state.triggerElements[index++].timesRun;
                yield return $"  {Name(element.conditions)} -> {Name(element.actions)}: happened {times} times";
            }
        }
    }

    private static string Name(object[] parts) => string.Join(", ", parts.Select(part => part.GetType().Name));

    /// <summary>Advances the timers, then runs the elements whose conditions are fulfilled, if their group is enabled.</summary>
    internal void AdvanceTick(float deltaTime)
    {
        for (var i = 0; i < timerNames.Length; i++) state.triggerTimers[i].AdvanceTick(deltaTime);
        var (index, firstCondition) = (0, 0);
        for (var i = 0; i < groups.Length; i++)
        {
            var isEnabled = state.triggerGroups[i].isEnabled;
            foreach (var element in groups[i].elements)
            {
                if (isEnabled && !state.triggerElements[index].isArrived && IsDue(element, firstCondition)) Run(element, index, firstCondition);
                battle.host.watchdog.OnStep();
                index++;
                firstCondition += element.conditions.Length;
            }
        }
    }

    private bool IsDue(TriggerElement element, int firstCondition)
    {
        var needsAll = element.conditionType == TriggerElement.ConditionType.All;
        for (var i = 0; i < element.conditions.Length; i++)
            if (IsMet(element.conditions[i], ref state.triggerConditions[firstCondition + i]) != needsAll) return !needsAll;
        return needsAll;
    }

    private bool IsMet(ConditionInfoBase condition, ref ConditionState itsState)
        => (condition.isEndless || itsState.counter != 0) && condition.IsMet(this, ref itsState);

    private void Run(TriggerElement element, int index, int firstCondition)
    {
        var isArrived = true;
        for (var i = 0; i < element.conditions.Length; i++)
        {
            ref var condition = ref state.triggerConditions[firstCondition + i];
            if (condition.counter > 0) condition.counter--;
            else if (condition.counter < 0) isArrived = false;
        }
        ref var itsState = ref state.triggerElements[index];
        itsState.isArrived = isArrived;
        itsState.timesRun++;
        foreach (var action in element.actions) action.UseAction(this);
    }

    public struct Values
    {
        /// <summary>The index of the skill that has ended last; 0 if none has ended yet.</summary>
        public int lastStoppedSkill;

        /// <summary>How often the script has told the tutorial to continue.</summary>
        public int shownPanels;
    }

    public struct GroupState
    {
        public bool isEnabled;

        /// <summary>The tick in which the group was enabled or disabled.</summary>
        public long switchTick;
    }

    public struct ElementState
    {
        /// <summary>Whether the element has run and won't run again.</summary>
        public bool isArrived;
        public int timesRun;
    }

    public struct ConditionState
    {
        /// <summary>How many more runs of the element the condition allows; negative for no limit.</summary>
        public int counter;

        /// <summary>For a condition that waits for a skill: the number of the last cast that has fulfilled it.</summary>
        public int lastCast;
    }
}

/// <summary>A timer of a script.</summary>
public struct TriggerTimer
{
    /// <summary>The seconds left.</summary>
    public float time;
    public float duration;
    public bool isStarted;

    /// <summary>Whether the timer has expired.</summary>
    public bool isArrived;

    public override readonly string ToString() => isStarted ? $"{time:0.0} seconds left" : isArrived ? "has run out" : "rests";

    internal void AdvanceTick(float deltaTime)
    {
        if (!isStarted) return;
        time -= deltaTime;
        if (time > 0) return;
        time = 0;
        isStarted = false;
        isArrived = true;
    }
}

/// <summary>A part of a script that refers to one of the script's timers.</summary>
internal interface ITimerReference
{
    string timerName { get; }
}

/// <summary>A part of a script that refers to one of the script's values.</summary>
internal interface IValueReference
{
    string valueName { get; }
}
