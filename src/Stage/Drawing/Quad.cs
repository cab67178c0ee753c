using KX;

namespace Stage.Drawing;

/// <summary>One small picture among thousands: its centre, size as a factor, angle in degrees and colours.</summary>
public struct Quad
{
    public Picture picture;
    public Vector2 position;

    /// <summary>A negative width mirrors. Pictures stretched to one side cost a call each: good for a few, not for thousands.</summary>
    public Vector2 scale;

    public float angle;
    public Color color;

    /// <summary>In a swarm that sorts by depth the deeper is drawn first.</summary>
    public float depth;

    /// <summary>Colours the picture's owner layer; ignored where the picture has none.</summary>
    public Color owner;
}
