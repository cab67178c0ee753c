using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Actions;

/// <summary>Changes something in the match, in what its computer players want, or in its script.</summary>
public abstract class ActionInfoBase
{
    internal abstract void UseAction(TriggerItem script);

    public enum AttributeAction
    {
        Nothing,
        Enable,
        Disable,
    }

    private protected static void Switch(ref bool value, AttributeAction action)
    {
        if (action != AttributeAction.Nothing) value = action == AttributeAction.Enable;
    }
}
