using KX;

namespace Stage.Drawing;

/// <summary>One small picture among thousands: its centre, size as a factor, angle in degrees and colours.</summary>
public struct Quad
{
    public Picture picture;
    public Vector2 position;
    public float scale;
    public float angle;
    public Color color;

    /// <summary>Colours the picture's owner layer; ignored where the picture has none.</summary>
    public Color owner;
}
