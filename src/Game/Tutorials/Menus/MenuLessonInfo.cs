using VL2.Database;

namespace VL2.Tutorials;

/// <summary>
/// Leads players through the menus, from button to button, once all its conditions hold. Whoever presses something else is left alone until the next
/// battle.
/// </summary>
public sealed class MenuLessonInfo : DatabaseItem<MenuLessonInfo>
{
    /// <summary>The name by which the game remembers when the lesson came last.</summary>
    public string memory = "";
    public MenuLessonCondition[] conditions = [];
    public MenuLessonStep[] actions = [];
}
