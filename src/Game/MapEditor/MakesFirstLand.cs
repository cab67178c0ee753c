using Stage.Windows;
using VL2.Profiles;
using VL2.Tutorials;

namespace VL2.MapEditor;

/// <summary>The player is making a land, and has kept none before.</summary>
public sealed class MakesFirstLand : MenuLessonCondition
{
    /// <summary>They have done something there.</summary>
    public bool isChanged;

    public override bool IsValid(LocalProfile player)
        => WindowSystem.Current is EditorHUDScreen { isFirst: true } screen && screen.edited.canUndo == isChanged;
}
