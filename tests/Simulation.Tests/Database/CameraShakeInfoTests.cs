using KX;
using KX.Engine;
using VL2.Database.Camera;

namespace Simulation.Tests.Database;

public class CameraShakeInfoTests
{
    private readonly CameraShakeInfo shake = new()
    {
        shakeSequence =
        [
            new() { duration = 0.2f, maxAmplitude = 10, frequency = 30, easeOut = new Curve(new Curve.Key(0, 1), new Curve.Key(1, 0)) },
            new() { duration = 0.3f, maxAmplitude = 5, frequency = 30, easeOut = new Curve(new Curve.Key(0, 1), new Curve.Key(1, 0)) },
        ],
    };

    [Fact]
    public void AShakeStaysWithinItsStrengthAndComesToRest()
    {
        for (var time = 0f; time < 0.6f; time += 0.01f)
        {
            var allowed = time < 0.2f ? 10 : 5;
            Assert.True(shake.GetShift(3, time).magnitude <= allowed);
        }
        Assert.NotEqual(Vector2.zero, shake.GetShift(3, 0.05f));
        Assert.Equal(Vector2.zero, shake.GetShift(3, 0.5f));
        Assert.False(shake.IsCompleted(0.49f));
        Assert.True(shake.IsCompleted(0.51f));
    }

    [Fact]
    public void ShakesOfDifferentStartsDiffer() => Assert.NotEqual(shake.GetShift(1, 0.1f), shake.GetShift(2, 0.1f));
}
