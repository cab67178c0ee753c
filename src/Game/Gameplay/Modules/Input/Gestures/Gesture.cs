using KX;

namespace VL2.Gameplay.Modules.Input;

/// <summary>What the player is doing with a held mouse button.</summary>
public abstract class Gesture(PlayerInput person, int button)
{
    public int button { get; } = button;

    /// <summary>Where the pointer is now, on the map.</summary>
    public Vector2 pointer => person.pointer;

    protected PlayerInput person { get; } = person;

    protected Player player => person.player;

    /// <summary>Called in each frame, since the match goes on below a pointer at rest.</summary>
    public virtual void Update() { }

    /// <summary>The pointer has moved too far for a click.</summary>
    public virtual Gesture TurnIntoDrag() => this;

    /// <summary>The button was let go.</summary>
    public abstract void Complete();
}
