using KX;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The soul of a fallen unit on its flight to a building, mostly a graveyard.</summary>
public struct UnitSoul
{
    public Vector2 sourcePosition;
    public int unitOwner;

    /// <summary>What the unit has died of.</summary>
    public SoulEffect effect;
    public int target;

    /// <summary>Who held the building when the soul set out, and gets a unit; -1 when nobody comes with it.</summary>
    public int targetOwner;

    /// <summary>The seconds until the soul sets out.</summary>
    public float delay;
    public float flyTimer;
    public float flyDuration;

    /// <summary>Where the soul lands, seen from the middle of the building.</summary>
    public Vector2 landing;

    /// <summary>Whether the soul strikes the building as the unit would have done.</summary>
    public bool isFighting;
}
