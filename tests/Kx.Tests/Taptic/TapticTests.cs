/*
 * Checks a TapticEngine that plays through a TapticBridgeGamepad, with TapticAnimationCurveImpl as
 * its active module. The constructor connects these parts, a test plays an effect or curve, Run
 * lets frames pass, and gamepad.Felt tells which rumbles came out. Nothing moves between the calls
 * to Run, so its frame length and count decide how far an effect or curve gets.
 */
using KX.Engine;
using KX.Taptic;

namespace Kx.Tests.Taptic;

public class TapticTests
{
    private readonly Gamepad gamepad = new();
    private readonly TapticEngine engine;

    public TapticTests()
    {
        engine = new TapticEngine(new TapticBridgeGamepad(gamepad));
        engine.SetActiveModule(new TapticAnimationCurveImpl());
    }

    [Theory]
    [InlineData(TapticType.Heavy, "1 for 80")]
    [InlineData(TapticType.Selection, "0.16 for 20")]
    [InlineData(TapticType.Success, "0.16 for 20, 1 for 80")]
    [InlineData(TapticType.Failure, "0.47 for 40, 0.47 for 40, 1 for 80, 0.16 for 20")]
    [InlineData(TapticType.None, "")]
    public void NamedEffectsRumbleInTheirRhythm(TapticType type, string expected)
    {
        engine.PlaySingle(type);
        // This covers 0.4 seconds; the pulses of the failure rhythm alone add up to 180 ms, with
        // pauses still to come on top.
        Run(0.02f, 20);
        Assert.Equal(expected, gamepad.Felt);
    }

    [Theory]
    [InlineData(0.5f, "1 for 64")] // heavy: as strong as success, and later in the table
    [InlineData(0.02f, "")] // weaker than all effects
    public void ACurveIsFollowedWithTheClosestEffect(float strength, string expected)
    {
        // Both keys have the same strength, so the choice of effect depends on strength and not on
        // when the frame falls.
        engine.PlayCurve(new Curve(new(0, strength), new(1, strength)), false);
        Run(0.03f, 1);
        // The curve lasts one second, so the engine is still playing after 0.03 seconds, even
        // where no effect was felt.
        Assert.True(engine.IsPlaying());
        Assert.Equal(expected, gamepad.Felt);
    }

    /// <summary>
    /// The middle key lies at 60 ms. With strength 0.06 an effect of 48 ms fits before it. With 0.3
    /// nothing is felt, but the same strength gives 64 ms once the curve ends at that key.
    /// </summary>
    [Theory]
    [InlineData(0.06f, 1, "1 for 48")]
    [InlineData(0.3f, 1, "")]
    [InlineData(0.3f, 0.06f, "1 for 64")] // the curve does not turn there, it ends
    public void AnEffectEndsBeforeTheCurveTurns(float strength, float end, string expected)
    {
        engine.PlayCurve(new Curve(new(0, strength), new(0.06f, strength), new(end, strength)), false);
        Run(0.01f, 1);
        Assert.Equal(expected, gamepad.Felt);
    }

    [Fact]
    public void ChannelsAreBusyWhileTheirEffectsPlay()
    {
        engine.SetMaxChannels(2);
        engine.PlayCurve(new Curve(new(0, 0.5f), new(0.2f, 0.5f)), false);
        // After 60 ms both effects of 64 ms are still running, so the two channels stay taken and
        // no third effect starts.
        Run(0.01f, 6);
        Assert.Equal("1 for 64, 1 for 64", gamepad.Felt);
        // This brings the total to 0.21 seconds, just past the end of the curve at 0.2.
        Run(0.01f, 15);
        Assert.False(engine.IsPlaying());
    }

    [Fact]
    public void NothingIsFeltWhileMutedOrWithoutDevice()
    {
        engine.Mute();
        engine.PlaySingle(TapticType.Heavy);
        engine.Unmute();
        // Without a bridge the engine stays unsupported even though a module is set.
        Assert.False(new TapticEngine().SetActiveModule(new TapticAnimationCurveImpl()).IsSupported());
        Assert.Equal("", gamepad.Felt);
    }

    /// <summary>
    /// Frame has to advance first, because the engine and the routines are then moved on within
    /// that new frame.
    /// </summary>
    private void Run(float seconds, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            Frame.Advance(seconds);
            engine.Update();
            RoutineRunner.Step();
        }
    }

    private class Gamepad : IRumble
    {
        private readonly List<string> felt = [];

        public string Felt => string.Join(", ", felt);
        public bool isAvailable => true;
        public void Rumble(float strength, float seconds) => felt.Add($"{strength:0.##} for {seconds * 1000:0}");
    }
}
