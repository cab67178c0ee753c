using System.Collections;
using KX.Engine;

namespace KX.Taptic;

/// <summary>Plays rumble effects on a gamepad.</summary>
public sealed class TapticEngine(IRumble rumble)
{
    /// <summary>A part of an effect. A strength of 0 is a pause.</summary>
    private readonly record struct RumbleSegment(float seconds, float strength);

    private static readonly RumbleSegment Light = new(0.02f, 0.16f), Medium = new(0.04f, 0.47f), Heavy = new(0.08f, 1), Pause = new(0.02f, 0);

    /// <summary>Seconds between two updates of a curve's strength.</summary>
    private const float CurveStep = 0.05f;

    private Routine? running;

    public bool isSupported => rumble.isAvailable;

    /// <summary>Plays an effect, which replaces the running one.</summary>
    public void Play(TapticType type)
    {
        running?.Stop();
        running = Coroutines.Run(Steps(type switch
        {
            TapticType.Success => [Light, Pause, Heavy],
            TapticType.Warning => [Heavy, Pause, Medium],
            TapticType.Failure => [Medium, Pause, Medium, Pause, Heavy, Pause, Light],
            TapticType.Light => [Light],
            _ => [Heavy],
        }));
    }

    /// <summary>Plays a strength from 0 to 1 that changes over time, unless another effect is already playing.</summary>
    public void PlayCurve(Curve strength)
    {
        if (running?.keepWaiting != true) running = Coroutines.Run(Steps(strength));
    }

    private IEnumerator Steps(Curve curve)
    {
        for (var time = 0f; time < curve.duration; time += CurveStep)
        {
            rumble.Rumble(float.Clamp(curve.Evaluate(time), 0, 1), CurveStep);
            yield return new WaitRealSeconds(CurveStep);
        }
    }

    private IEnumerator Steps(RumbleSegment[] effect)
    {
        foreach (var (seconds, strength) in effect)
        {
            if (strength > 0) rumble.Rumble(strength, seconds);
            yield return new WaitRealSeconds(seconds);
        }
    }
}
