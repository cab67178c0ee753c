using KX;

namespace VL2.Gameplay.Modules.Input;

/// <summary>What the player is doing with a held mouse button.</summary>
/// <param name="begin">Where it went down, on the map.</param>
public abstract class Gesture(Module input, Player actor, int button, Vector2 begin)
{
    public int button { get; } = button;

    /// <summary>Where the pointer is now, on the map.</summary>
    public Vector2 pointer { get; set; } = begin;

    protected Vector2 begin { get; } = begin;

    protected Module input { get; } = input;

    protected Player actor { get; } = actor;

    /// <summary>Each frame, since the match goes on below a pointer at rest.</summary>
    public virtual void Update() { }

    /// <summary>The button was let go.</summary>
    public abstract void Complete();
}
