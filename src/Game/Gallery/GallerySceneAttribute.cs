namespace VL2.Gallery;

/// <summary>
/// Puts a scene into the gallery, where people look at it and pictures are made of it. The name is a path such as
/// "components/buttons". The method is static; either it takes nothing and shows a window, or it takes the
/// <see cref="Stage.Drawing.Pictures"/> and returns a tree of nodes, to be seen behind all windows.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GallerySceneAttribute(string name) : Attribute
{
    public string name { get; } = name;
}

/// <summary>Says when the scenes of a class, or a single one, show what they are about.</summary>
/// <param name="seconds">Seconds after which pictures are made of them.</param>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class GalleryMomentAttribute(float seconds) : Attribute
{
    public float seconds { get; } = seconds;
}

/// <summary>
/// Adds one scene to the gallery for each of many things. The static method gives their names and how they are opened, and takes nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GalleryScenesAttribute : Attribute;
