using KX;

namespace Stage.Drawing;

/// <summary>One small picture among thousands: its centre, size as a factor, angle in degrees and colours.</summary>
public struct Quad
{
    public Picture picture;
    public Vector2 position;

    /// <summary>A negative x mirrors the picture. Stretching it along one axis is slow, because it then needs its own draw call.</summary>
    public Vector2 scale;

    public float angle;
    public Color color;

    /// <summary>In a <c>SpriteBatch</c> that sorts by depth, deeper quads are drawn first.</summary>
    public float depth;

    /// <summary>The owner's colour, for the parts of the picture that show it.</summary>
    public Color owner;
}
