namespace VL2.MapEditor.Terrain;

/// <summary>What can be drawn on a land.</summary>
public enum LandKind
{
    Water,
    Wood,
    Hill,
}
