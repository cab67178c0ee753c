using KX;

namespace VL2.Gameplay.Modules.Input;

/// <summary>What the player is doing while a mouse button, a gamepad button or a finger is held down.</summary>
public abstract class Gesture(PlayerInput playerInput, int button)
{
    public int button { get; } = button;

    /// <summary>The current position of the pointer on the map.</summary>
    public Vector2 pointer => playerInput.pointer;

    protected PlayerInput playerInput { get; } = playerInput;

    protected Player player => playerInput.player;

    /// <summary>Called in each frame, since the match continues even if the pointer doesn't move.</summary>
    public virtual void Update() { }

    /// <summary>Called when the pointer has moved too far for a click. Returns the gesture that continues the press.</summary>
    public virtual Gesture TurnIntoDrag() => this;

    /// <summary>Carries out the gesture when the button is released or the finger is lifted.</summary>
    public abstract void Complete();
}
