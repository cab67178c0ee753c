/*
 * Script actions override UseAction to act on the match through the script.
 */
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Actions;

/// <summary>An action of a map's script.</summary>
public abstract class ActionInfoBase
{
    internal abstract void UseAction(TriggerItem script);

    public enum AttributeAction
    {
        /// <summary>
        /// As the first member, this is what an unset field holds, and Switch then keeps the flag
        /// unchanged.
        /// </summary>
        Nothing,
        Enable,
        Disable,
    }

    private protected static void Switch(ref bool value, AttributeAction action)
    {
        if (action != AttributeAction.Nothing) value = action == AttributeAction.Enable;
    }
}
