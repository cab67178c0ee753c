namespace VL2.Gameplay.HUD;

/// <summary>Something from which the player can drag something away.</summary>
public interface IDraggable
{
    bool isDraggable { get; }
}
