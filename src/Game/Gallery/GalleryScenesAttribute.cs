namespace VL2.Gallery;

/// <summary>
/// Puts one scene into the gallery for each of many things. The static method gives their names and how they are opened,
/// and takes nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryScenesAttribute : Attribute
{
    /// <summary>After so many seconds they show what they are about.</summary>
    public float moment { get; init; }
}
