using KX;
using KX.Engine;

namespace VL2.Database.Camera;

/// <summary>A shake of the battle's camera, in one or more steps. It has no influence on the match.</summary>
public sealed class CameraShakeInfo : DatabaseItem<CameraShakeInfo>
{
    /// <summary>The amplitude of a shake, in map units, at which a gamepad vibrates at full strength.</summary>
    private const float HardestAmplitude = 18;

    public List<CameraShakeStep> shakeSequence = [];

    public float TotalLenght => shakeSequence.Sum(step => step.duration);

    public bool IsCompleted(float currentTime) => TotalLenght < currentTime;

    /// <summary>The strength of a gamepad's vibration, from 0 to 1, over the time of the shake.</summary>
    public Curve GetStrength()
    {
        var (keys, time) = (new List<Curve.Key>(), 0f);
        foreach (var step in shakeSequence)
        {
            keys.Add(new(time, FindStrength(step.duration), straight: true));
            keys.Add(new(time += step.duration, FindStrength(0), straight: true));

            float FindStrength(float timeLeft) => GetAmplitude(step.easeOut, step.maxAmplitude, step.duration, timeLeft) / HardestAmplitude;
        }
        return new([.. keys]);
    }

    /// <summary>The shift of the camera <paramref name="currentTime"/> seconds after the shake began.</summary>
    /// <param name="startTimeSeed">Any number. Different numbers give different shakes.</param>
    public Vector2 GetShift(float startTimeSeed, float currentTime)
    {
        var end = 0f;
        for (var i = 0; i < shakeSequence.Count; i++)
        {
            end += shakeSequence[i].duration;
            if (end > currentTime) return GetShiftForStep(i, startTimeSeed, end - currentTime);
        }
        return Vector2.zero;
    }

    /// <summary><paramref name="timeLeft"/> is the remaining time of the step.</summary>
    public Vector2 GetShiftForStep(int index, float startTimeSeed, float timeLeft)
    {
        var step = shakeSequence[index];
        var amplitude = GetAmplitude(step.easeOut, step.maxAmplitude, step.duration, timeLeft);
        var at = step.frequency * timeLeft;
        return new Vector2(Noise.At(at + startTimeSeed, 2 * at + startTimeSeed) - 0.5f, Noise.At(2 * at + startTimeSeed, at + startTimeSeed) - 0.5f)
            * amplitude;
    }

    /// <summary>
    /// Reads the curve between the values of its first and last keys, which are used as times. So a falling curve is read backwards.
    /// </summary>
    public static float GetAmplitude(Curve? curve, float maxAmplitude, float totalTime, float time)
    {
        if (curve is not { keys: [var first, .., var last] }) return 0;
        var part = float.Clamp(time / totalTime, 0, 1);
        return curve.Evaluate(first.value + part * (last.value - first.value)) * maxAmplitude;
    }
}

public struct CameraShakeStep
{
    public float duration;

    /// <summary>How the strength falls over the step.</summary>
    public Curve? easeOut;

    /// <summary>In units of the map.</summary>
    public float maxAmplitude;
    public float frequency;
}
