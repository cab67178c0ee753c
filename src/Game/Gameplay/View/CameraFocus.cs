using KX;
using VL2.Views.Ground;

namespace VL2.Gameplay;

/// <summary>Moves the camera to something that the player should see now, and back afterwards.</summary>
public sealed class CameraFocus(MapCamera camera)
{
    private const float Calm = 2.2f, Rest = 0.002f, InitialZoom = 1.2f;

    /// <summary>The rate at which a smooth movement is nearly complete after one second.</summary>
    private const float OneSecond = 4.6f;

    private float finalZoom = 1, seconds, secondsLeft;
    private bool isMoving;

    /// <summary>The position on the map to which the camera is led; null if it isn't led anywhere.</summary>
    public Vector2? place { get; private set; }

    /// <summary>The positions to highlight on the map.</summary>
    public IReadOnlyList<Vector2> lit { get; set; } = [];

    /// <summary>The rate of a movement with a fixed duration; null for the default rate.</summary>
    public float? pace => secondsLeft > 0 ? OneSecond / seconds : null;

    /// <summary>The zoom at the end of the movement.</summary>
    public float zoom => camera.zoom * finalZoom / camera.relativeZoom;

    /// <param name="relativeZoom">The zoom factor; 1 for the normal one.</param>
    /// <param name="seconds">The duration of the movement; 0 for the default rate.</param>
    public void Lead(Vector2 position, float relativeZoom, float seconds = 0)
    {
        this.place = position;
        finalZoom = relativeZoom;
        isMoving = true;
        this.seconds = secondsLeft = seconds;
    }

    /// <inheritdoc cref="Lead"/>
    public void Release(float seconds = 0)
    {
        (place, finalZoom) = (null, 1);
        this.seconds = secondsLeft = seconds;
    }

    /// <summary>Begins a battle zoomed in, and then zooms out.</summary>
    public void ZoomOut() => (camera.relativeZoom, isMoving) = (InitialZoom, true);

    /// <summary>The position on the screen that a position on the map will have at the end of the camera movement.</summary>
    public Vector2 PredictPosition(Vector2 position)
    {
        var middle = camera.WorldToScreen(camera.middle + camera.shift);
        return middle + (camera.WorldToScreen(position) - middle) * (finalZoom / camera.relativeZoom);
    }

    internal void Update(float elapsed)
    {
        var rate = pace ?? Calm;
        secondsLeft -= elapsed;
        if (!isMoving) return; // the zoom is already normal
        camera.relativeZoom += (finalZoom - camera.relativeZoom) * float.Min(1, rate * elapsed);
        if (place != null || MathF.Abs(camera.relativeZoom - 1) > Rest) return;
        (camera.relativeZoom, isMoving) = (1, false);
    }
}
