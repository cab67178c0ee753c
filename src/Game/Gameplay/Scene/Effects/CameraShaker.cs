using KX;
using Stage.Scene;
using VL2.Database.Camera;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Moves the view of a match by all shakes that are under way.</summary>
public sealed class CameraShaker(Camera camera)
{
    private readonly List<(float startTime, CameraShakeInfo shakeInfo)> storedShakes = [];
    private float timeFromBeginning;

    /// <summary>What happens several times at once is felt as one.</summary>
    public void AddShake(CameraShakeInfo shakeInfo)
    {
        if (!storedShakes.Contains((timeFromBeginning, shakeInfo))) storedShakes.Add((timeFromBeginning, shakeInfo));
    }

    public void UpdateVisual(float deltaTime)
    {
        timeFromBeginning += deltaTime;
        var shift = Vector2.zero;
        for (var i = storedShakes.Count - 1; i >= 0; i--)
        {
            var (start, shake) = storedShakes[i];
            if (shake.IsCompleted(timeFromBeginning - start)) storedShakes.RemoveAt(i);
            else shift += shake.GetShift(start, timeFromBeginning - start);
        }
        camera.shake = shift;
    }
}
