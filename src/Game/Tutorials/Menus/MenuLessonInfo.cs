using VL2.Database;

namespace VL2.Tutorials;

/// <summary>
/// Leads players through the menus, from button to button, once all its conditions hold. Whoever presses something else is left alone until the next
/// battle.
/// </summary>
public sealed class MenuLessonInfo : DatabaseItem<MenuLessonInfo>
{
    /// <summary>By this name the game remembers when it came last.</summary>
    public string memory = "";
    public MenuLessonCondition[] conditions = [];
    public MenuLessonStep[] actions = [];
}
