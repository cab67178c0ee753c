using KX.Content;

namespace Stage.Input;

/// <summary>The mouse cursor, which the owner of the window shows. Without a picture it is the system's cursor.</summary>
public static class MouseCursor
{
    public static PictureId picture { get; set; }

    /// <summary>A small sign that is drawn over the picture.</summary>
    public static PictureId sign { get; set; }

    public static bool isHidden { get; set; }
}
