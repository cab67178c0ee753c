using VL2.Database;

namespace VL2.Tutorials;

/// <summary>
/// A lesson that guides the player through the menus from button to button. It starts when all conditions are met. If the player presses something
/// else, it ends until after the next match.
/// </summary>
public sealed class MenuLessonInfo : DatabaseItem<MenuLessonInfo>
{
    /// <summary>The name under which the last time of the lesson is stored.</summary>
    public string memory = "";
    public MenuLessonCondition[] conditions = [];
    public MenuLessonStep[] actions = [];
}
