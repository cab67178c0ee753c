/*
 * Builds a small landscape from sprites and returns it as a node, without any window.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gallery;

/// <summary>A house among trees.</summary>
internal static class MeadowScene
{
    [GalleryScene("world/meadow")]
    public static Node Open(Pictures pictures)
    {
        var meadow = new Node { name = "meadow", sortsByDepth = true };
        Add("building/house", 640, 330);
        Add("nature/tree", 430, 300);
        Add("nature/tree", 830, 350);
        Add("nature/tree", 520, 480);
        Add("unit/swordsman", 700, 470);
        return meadow;

        // Derives the depth from the position, so that sprites overlap by their height on the
        // screen: y = 480 gives -480, y = 330 gives -330.
        void Add(string picture, float x, float y)
            => meadow.Add(new Sprite(pictures.Get(picture)) { position = new Vector2(x, y), depth = -y });
    }
}
