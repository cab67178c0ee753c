namespace VL2.Gameplay;

/// <summary>The frame of one player on a land that shrinks.</summary>
public struct BattleRoyalPlayerValues
{
    public bool enabled;
}
