using KX;

namespace Stage.Scene;

/// <summary>A node on the screen that follows an object in the world while the object or the camera moves.</summary>
public class HUDItem : Node
{
    private Node? followed;
    private Camera? camera;

    /// <summary>The offset from the object, in world units.</summary>
    public Vector2 offset { get; set; }

    public void InitHUD(Node followed, Camera camera, Vector2 offset)
    {
        (this.followed, this.camera, this.offset) = (followed, camera, offset);
        Reposition();
    }

    protected override void LateUpdate(float elapsed) => Reposition();

    private void Reposition()
    {
        if (!Exists(followed)) return;
        // WorldToScreen must be called first, since it also moves the world, on which the object's place depends.
        var shift = camera!.WorldToScreen(offset) - camera.WorldToScreen(Vector2.zero);
        var place = followed.worldTransform.Apply(Vector2.zero) + shift;
        place = parent?.worldTransform.Inverse().Apply(place) ?? place;
        if (position != place) position = place; // rounding errors don't move the node, since != ignores tiny differences
    }
}
