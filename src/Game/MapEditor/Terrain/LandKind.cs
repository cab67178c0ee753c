namespace VL2.MapEditor.Terrain;

/// <summary>What can be drawn on a land.</summary>
public enum LandKind
{
    Water,
    Wood,
    Hill,

    /// <summary>Tall grass, which hides armies.</summary>
    Grass,

    /// <summary>Ground that slows armies down.</summary>
    Mud,

    /// <summary>Towers don't see who is there.</summary>
    Shade,

    /// <summary>A way along which fire wanders.</summary>
    Fire,

    /// <summary>A way along which cold wanders.</summary>
    Frost,

    /// <summary>From one building to another.</summary>
    Road,
}
