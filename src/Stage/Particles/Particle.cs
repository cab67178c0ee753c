using KX;

namespace Stage.Particles;

public struct Particle
{
    public Vector2 position;
    public Vector2 velocity;
    public float angle;
    public float spin;
    public float scale;
    public Color startColor;

    /// <summary>Seconds it lives in all, and seconds it has left.</summary>
    public float life;
    public float lifeLeft;
}
