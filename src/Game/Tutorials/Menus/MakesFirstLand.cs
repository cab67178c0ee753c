using Stage.Windows;
using VL2.MapEditor;
using VL2.Profiles;

namespace VL2.Tutorials;

/// <summary>The player is making a land, and has kept none before.</summary>
public sealed class MakesFirstLand : MenuLessonCondition
{
    /// <summary>Whether they have done something there.</summary>
    public bool isChanged;

    public override bool IsValid(LocalProfile player)
        => WindowSystem.Current is EditorHUDScreen { isFirst: true } screen && screen.edited.canUndo == isChanged;
}
