using KX;
using VL2.Views.Ground;

namespace VL2.Gameplay;

/// <summary>Leads the eye: the view comes near to something that everybody should see now, wherever they look, and draws back afterwards.</summary>
public sealed class Gaze(MapCamera camera)
{
    private const float Calm = 2.2f, Rest = 0.002f, FirstCloseness = 1.2f;

    /// <summary>A way that slows down like this is nearly over after one second.</summary>
    private const float OneSecond = 4.6f;

    private float closeness = 1, seconds, secondsLeft;
    private bool isMoving;

    /// <summary>The place on the map to which the eye is led; none while players look where they like.</summary>
    public Vector2? place { get; private set; }

    /// <summary>Places that are meant: a light lies on the ground there.</summary>
    public IReadOnlyList<Vector2> lit { get; set; } = [];

    /// <summary>How fast the view goes on its way, if that shall take a certain time.</summary>
    public float? pace => secondsLeft > 0 ? OneSecond / seconds : null;

    /// <summary>The zoom of the view where it comes to rest.</summary>
    public float zoom => camera.zoom * closeness / camera.closeness;

    /// <param name="closeness">1 shows as much of the land as ever.</param>
    /// <param name="seconds">How long the way takes; 0 for the usual pace.</param>
    public void Lead(Vector2 place, float closeness, float seconds = 0)
    {
        this.place = place;
        this.closeness = closeness;
        isMoving = true;
        this.seconds = secondsLeft = seconds;
    }

    /// <inheritdoc cref="Lead"/>
    public void Release(float seconds = 0)
    {
        (place, closeness) = (null, 1);
        this.seconds = secondsLeft = seconds;
    }

    /// <summary>A battle begins near its middle, and the view draws back from there.</summary>
    public void DrawBack() => (camera.closeness, isMoving) = (FirstCloseness, true);

    /// <summary>Where a place on the map is on the screen once the view has come to rest.</summary>
    public Vector2 Foresee(Vector2 place)
    {
        var middle = camera.WorldToScreen(camera.middle + camera.shift);
        return middle + (camera.WorldToScreen(place) - middle) * (closeness / camera.closeness);
    }

    internal void Update(float elapsed)
    {
        var rate = pace ?? Calm;
        secondsLeft -= elapsed;
        if (!isMoving) return; // others may move the view
        camera.closeness += (closeness - camera.closeness) * float.Min(1, rate * elapsed);
        if (place != null || MathF.Abs(camera.closeness - 1) > Rest) return;
        (camera.closeness, isMoving) = (1, false);
    }
}
