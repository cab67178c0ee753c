using KX;
using KX.Content;
using Stage.Drawing;

namespace VL2.Gameplay.Scene.Walls;

internal enum WallState
{
    Whole,
    Cracked,
    Fallen,
}

/// <summary>The pictures of a piece of wall, in whatever state it is.</summary>
/// <param name="cover">What has settled on it, such as snow.</param>
internal sealed record WallLook(PictureId picture, Color? cover)
{
    public Picture Get(Pictures pictures, WallState state) => pictures.Get(state switch
    {
        WallState.Cracked => new($"{picture}-cracked"),
        WallState.Fallen => new($"{picture}-fallen"),
        _ => picture,
    }, new(isStill: true, cover: cover));
}
