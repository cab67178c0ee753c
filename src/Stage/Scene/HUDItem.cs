using KX;

namespace Stage.Scene;

/// <summary>Stays over a thing of the world while both the thing and the camera move. What is to be shown there is added to this node.</summary>
public class HUDItem : Node
{
    private Node? followed;
    private Camera? camera;

    /// <summary>The way from the thing to this node, in units of the world.</summary>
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
        // First the offset: asking the camera also brings the places of all nodes in its world up to date.
        var shift = camera!.WorldToScreen(offset) - camera.WorldToScreen(Vector2.zero);
        var place = followed.worldTransform.Apply(Vector2.zero) + shift;
        place = parent?.worldTransform.Inverse().Apply(place) ?? place;
        if (position != place) position = place; // else it is as good as there
    }
}
