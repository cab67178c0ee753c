using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;

namespace VL2.Database.AI;

/// <summary>The script of a map, which runs actions when their conditions hold. Its groups can be switched on and off.</summary>
public sealed class TriggerInfo : DatabaseServerMonoItem<TriggerInfo>
{
    public TriggerGroup[] groups = [];

    /// <summary>Finds all actions of one type in the script.</summary>
    public IEnumerable<T> FindActions<T>() where T : ActionInfoBase
        => groups.SelectMany(group => group.elements).SelectMany(element => element.actions).OfType<T>();

    public sealed class TriggerGroup
    {
        /// <summary>The name by which actions can switch the group.</summary>
        public string comment = "";

        /// <summary>Whether the group is enabled from the beginning.</summary>
        public bool enabled = true;
        public TriggerElement[] elements = [];
    }

    /// <summary>
    /// Conditions, and the actions that run when the conditions hold. <see cref="ConditionInfoBase.checkCount"/> determines whether the actions can
    /// run more than once.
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
