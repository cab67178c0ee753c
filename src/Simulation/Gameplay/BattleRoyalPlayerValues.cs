using KX;

namespace VL2.Gameplay;

/// <summary>The frame of one player on a land that shrinks.</summary>
public struct BattleRoyalPlayerValues
{
    public bool enabled;

    /// <summary>Which of the map's frames was the first; -1 for none.</summary>
    public int startElement;

    /// <summary>Its place is its middle.</summary>
    public Rect currentRect;
}
