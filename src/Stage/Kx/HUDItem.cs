using KX;
using Stage.Scene;

/// <summary>
/// Stays over a thing or a place of the world while the camera moves. What is to be shown there goes below it.
/// Without a camera it follows something on the screen itself, such as a part of another window.
/// </summary>
public class HUDItem : Node
{
    private bool isVisible;

    public Camera? gameCamera { get; set; }

    /// <summary>What it follows, unless it keeps to a fixed point.</summary>
    public Node? alignTo { get; set; }

    public bool pointAligned { get; private set; }
    public Vector2 alignToPoint { get; private set; }

    /// <summary>From the followed place, in units of the world.</summary>
    public Vector2 offset { get; set; }

    public void InitHUD(Node alignTo, Camera? gameCamera, Vector2 offset)
    {
        this.alignTo = alignTo;
        pointAligned = false;
        Init(gameCamera, offset);
    }

    public void InitHUD(Vector2 alignToPoint, Camera? gameCamera, Vector2 offset)
    {
        this.alignToPoint = alignToPoint;
        pointAligned = true;
        Init(gameCamera, offset);
    }

    public void SetAlignToPoint(Vector2 point)
    {
        alignToPoint = point;
        pointAligned = true;
        Reposition();
    }

    /// <summary>Follows nothing any more.</summary>
    public void Reset()
    {
        gameCamera = null;
        alignTo = null;
        pointAligned = false;
    }

    /// <summary>Whether the followed place was in the camera's view when the item was last placed.</summary>
    public bool IsVisible() => isVisible;

    public void SetVisible(bool state) => isVisible = state;

    public void Reposition()
    {
        if (!pointAligned && !Exists(alignTo)) return;
        var place = pointAligned ? ToScreen(alignToPoint + offset) : PlaceOf(alignTo!);
        isVisible = gameCamera == null || IsInView(gameCamera, place);
        MoveTo(this, place);
    }

    /// <summary>Puts any node over a place of the world.</summary>
    public static void Reposition(Node target, Vector2 sourcePos, Camera gameCamera)
        => MoveTo(target, gameCamera.WorldToScreen(sourcePos));

    protected override void LateUpdate(float elapsed)
    {
        if (!pointAligned) Reposition();
    }

    private void Init(Camera? camera, Vector2 offset)
    {
        gameCamera = camera;
        this.offset = offset;
        angle = 0;
        scale = Vector2.one;
        Reposition();
    }

    private Vector2 ToScreen(Vector2 place) => gameCamera?.WorldToScreen(place) ?? place;

    private Vector2 PlaceOf(Node node)
    {
        // First the offset: asking the camera also brings the places of all nodes in its world up to date.
        var shift = ToScreen(offset) - ToScreen(Vector2.zero);
        return node.worldTransform.Apply(Vector2.zero) + shift;
    }

    private static bool IsInView(Camera camera, Vector2 place)
    {
        var seen = camera.WorldToViewport(camera.ScreenToWorld(place));
        return seen.x is > 0 and < 1 && seen.y is > 0 and < 1;
    }

    /// <summary>Leaves a node alone that is as good as there.</summary>
    private static void MoveTo(Node target, Vector2 place)
    {
        var position = target.parent?.worldTransform.Inverse().Apply(place) ?? place;
        if (target.position != position) target.position = position;
    }
}
