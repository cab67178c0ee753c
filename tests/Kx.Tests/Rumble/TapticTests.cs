/*
 * Checks which rumbles a TapticEngine sends to an IRumble for named effects and for curves.
 * Gamepad records each rumble as text, and Pass lets 20 frames of 0.02 seconds go by so that the
 * later pulses of a rhythm arrive too.
 */
using KX;
using KX.Engine;
using KX.Taptic;

namespace Kx.Tests.Taptic;

public class TapticTests
{
    private readonly Gamepad gamepad = new();

    [Theory]
    [InlineData(TapticType.Heavy, "1 for 80")]
    [InlineData(TapticType.Success, "0.16 for 20, 1 for 80")]
    [InlineData(TapticType.Failure, "0.47 for 40, 0.47 for 40, 1 for 80, 0.16 for 20")]
    public void EffectsRumbleInTheirRhythm(TapticType type, string expected)
    {
        var engine = new TapticEngine(gamepad);
        engine.Play(type);
        Pass();
        Assert.Equal(expected, string.Join(", ", gamepad.felt));
    }

    [Fact]
    public void CurveIsPlayedUnlessEffectIsRunning()
    {
        var engine = new TapticEngine(gamepad);
        engine.Play(TapticType.Light);
        // The light effect is still running, so this curve is dropped; the same curve is played
        // after Pass. It falls straight from 1 to 0 in 0.1 seconds and is felt as two pieces of 50
        // ms, at its values for 0 and 0.05 seconds.
        engine.PlayCurve(new(new(0, 1, straight: true), new(0.1f, 0)));
        Pass();
        engine.PlayCurve(new(new(0, 1, straight: true), new(0.1f, 0)));
        Pass();
        Assert.Equal("0.16 for 20, 1 for 50, 0.5 for 50", string.Join(", ", gamepad.felt));
    }

    private static void Pass()
    {
        for (var i = 0; i < 20; i++)
        {
            Frame.Advance(0.02f);
            Coroutines.Step();
        }
    }

    private class Gamepad : IRumble
    {
        public readonly List<string> felt = [];

        public bool isAvailable => true;
        public void Rumble(float strength, float seconds) => felt.Add($"{strength:0.##} for {seconds * 1000:0}");
    }
}
