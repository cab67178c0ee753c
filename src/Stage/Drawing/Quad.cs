using KX;

namespace Stage.Drawing;

/// <summary>One small picture among thousands: its centre, size as a factor, angle in degrees and colours.</summary>
public struct Quad
{
    public Picture picture;
    public Vector2 position;

    /// <summary>
    /// A negative x mirrors the picture. If both factors have different sizes, the picture needs its own draw call: fine for a few, not for
    /// thousands.
    /// </summary>
    public Vector2 scale;

    public float angle;
    public Color color;

    /// <summary>In a <c>Swarm</c> that sorts by depth, deeper quads are drawn first.</summary>
    public float depth;

    /// <summary>The colour of the picture's owner layer, if it has one.</summary>
    public Color owner;
}
