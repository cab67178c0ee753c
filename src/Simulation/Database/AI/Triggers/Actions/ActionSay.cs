using KX.Content;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Actions;

/// <summary>A line for whoever plays. Nothing changes by it: what shows the match finds out that the script has come so far.</summary>
public sealed class ActionSay : ActionInfoBase
{
    public LocalizationKey text;

    /// <summary>So long it can be read.</summary>
    public float seconds = 9;

    internal override void UseAction(TriggerItem script) { }
}
