using System.Collections;
using KX.Engine;

namespace KX.Taptic;

/// <summary>Makes effects felt in the hands that hold a gamepad.</summary>
public sealed class TapticBridgeGamepad(IRumble rumble) : ITapticBridge
{
    /// <summary>A stretch of an effect: its length, and its strength from 0 (a pause) to 255.</summary>
    private readonly record struct Stretch(int milliseconds, int amplitude);

    private static readonly Stretch Light = new(20, 40), Medium = new(40, 120), Heavy = new(80, 255), Pause = new(20, 0);

    private Routine? running;

    public bool IsSupported() => rumble.isAvailable;

    public void Play(TapticType type, float duration, float strength)
    {
        if (duration > 0 && strength > 0) Play(new Stretch((int)(duration * 1000), 255));
        else Play(Named(type));
    }

    private static Stretch[] Named(TapticType type) => type switch
    {
        TapticType.Success => [Light, Pause, Heavy],
        TapticType.Warning => [Heavy, Pause, Medium],
        TapticType.Failure => [Medium, Pause, Medium, Pause, Heavy, Pause, Light],
        TapticType.Light or TapticType.Selection => [Light],
        TapticType.Medium => [Medium],
        TapticType.Heavy => [Heavy],
        TapticType.Vibrate => [new(500, 255)],
        _ => [],
    };

    /// <summary>A new effect takes the place of the one still playing: there is only one pair of motors.</summary>
    private void Play(params Stretch[] effect)
    {
        if (effect.Length == 0) return;
        running?.Stop();
        running = Coroutines.RunPersistent(Steps(effect));
    }

    private IEnumerator Steps(Stretch[] effect)
    {
        foreach (var (milliseconds, amplitude) in effect)
        {
            var seconds = milliseconds / 1000f;
            if (amplitude > 0) rumble.Rumble(amplitude / 255f, seconds);
            yield return new WaitRealSeconds(seconds);
        }
    }
}
