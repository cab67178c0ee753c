using VL2.Database;

namespace VL2.Tutorials;

/// <summary>
/// A lesson that guides the player through the menus from button to button. It starts when all conditions are met, but at most once between two
/// matches.
/// </summary>
public sealed class MenuLessonInfo : DatabaseItem<MenuLessonInfo>
{
    /// <summary>The name under which the profile stores after how many matches the lesson was last started.</summary>
    public string memory = "";
    public MenuLessonCondition[] conditions = [];
    public MenuLessonStep[] actions = [];
}
