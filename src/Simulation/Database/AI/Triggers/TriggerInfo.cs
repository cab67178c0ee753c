using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;

namespace VL2.Database.AI;

/// <summary>The script of a map: when something happens, something else follows. Its groups can be switched on and off.</summary>
public sealed class TriggerInfo : DatabaseServerMonoItem<TriggerInfo>
{
    public TriggerGroup[] groups = [];

    /// <summary>All that the script can do of one kind.</summary>
    public IEnumerable<T> FindActions<T>() where T : ActionInfoBase
        => groups.SelectMany(group => group.elements).SelectMany(element => element.actions).OfType<T>();

    public sealed class TriggerGroup
    {
        /// <summary>The name of the group, by which actions can switch it.</summary>
        public string comment = "";

        /// <summary>Whether the group is at work from the beginning.</summary>
        public bool enabled = true;
        public TriggerElement[] elements = [];
    }

    /// <summary>
    /// Conditions, and the actions that follow them. These happen once, or again and again if one of the conditions can hold again and again: see
    /// <see cref="ConditionInfoBase.checkCount"/>.
    /// </summary>
    public sealed class TriggerElement
    {
        public ConditionType conditionType;
        public ConditionInfoBase[] conditions = [];
        public ActionInfoBase[] actions = [];

        public enum ConditionType
        {
            Any,
            All,
        }
    }
}
