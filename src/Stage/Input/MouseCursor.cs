using KX.Content;

namespace Stage.Input;

/// <summary>The mouse cursor that the game wants. Without a picture, the system's cursor is shown.</summary>
public static class MouseCursor
{
    public static PictureId picture { get; set; }

    /// <summary>A small sign that is drawn over the picture.</summary>
    public static PictureId sign { get; set; }

    public static bool isHidden { get; set; }
}
