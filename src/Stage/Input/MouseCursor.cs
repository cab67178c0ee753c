using KX.Content;

namespace Stage.Input;

/// <summary>What the mouse looks like. Whoever owns the window shows it; without pictures it is the system's own.</summary>
public static class MouseCursor
{
    public static PictureId picture { get; set; }

    /// <summary>A small sign that is drawn over the picture.</summary>
    public static PictureId sign { get; set; }

    public static bool isHidden { get; set; }
}
