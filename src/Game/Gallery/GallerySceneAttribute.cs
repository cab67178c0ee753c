namespace VL2.Gallery;

/// <summary>
/// Adds a scene to the gallery. Its name is a path such as "components/buttons". The method must be static. Either it has no parameters and shows a
/// window, or it takes the <see cref="Stage.Drawing.Pictures"/> and returns a node, which is displayed behind all windows.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GallerySceneAttribute(string name) : Attribute
{
    public string name { get; } = name;
}

/// <summary>Sets when the scenes of a method or class are ready for a picture.</summary>
/// <param name="seconds">Seconds after the scene was opened.</param>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class GalleryMomentAttribute(float seconds) : Attribute
{
    public float seconds { get; } = seconds;
}

/// <summary>
/// Adds several scenes to the gallery. The method must be static and have no parameters. It returns the name of each scene with the function that
/// opens it.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryScenesAttribute : Attribute;
