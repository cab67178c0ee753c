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
