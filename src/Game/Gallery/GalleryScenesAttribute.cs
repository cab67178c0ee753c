namespace VL2.Gallery;

/// <summary>
/// Adds one scene to the gallery for each of many things. The static method gives their names and how they are opened, and takes nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryScenesAttribute : Attribute
{
    /// <summary>Seconds after which the scenes show what they are about.</summary>
    public float moment { get; init; }
}
