using KX.Engine;

namespace KX.Taptic;

/// <summary>
/// Follows a curve of strength with short effects. Each channel plays one after another; several channels overlap.
/// </summary>
public sealed partial class TapticAnimationCurveImpl : ITapticModuleInternal
{
    private ITapticEngineInternal? engine;
    private int maxChannels = 5;

    /// <summary>Up to which time of the curve each channel is busy.</summary>
    private float[] channels = [];

    private Curve? playingCurve;
    private float playingTime;
    private bool playingRandomize;

    public void Initialize(ITapticEngineInternal engine) => this.engine = engine;

    public void PlaySingle(TapticType type) => engine?.Play(type, -1, -1);

    public void PlayCurve(Curve curve, bool randomize)
    {
        if (curve.keys.Length == 0 || IsPlaying()) return;
        playingCurve = curve;
        playingTime = 0;
        playingRandomize = randomize;
        channels = new float[maxChannels];
    }

    public void SetMaxChannels(int value)
    {
        maxChannels = value;
        if (channels.Length != value) channels = new float[value];
    }

    public bool IsPlaying() => playingCurve != null;

    public void Update()
    {
        if (playingCurve == null) return;
        playingTime += Frame.DeltaTime;
        if (playingTime >= playingCurve.duration)
        {
            playingCurve = null;
            return;
        }
        var channel = Array.FindIndex(channels, busyUntil => busyUntil < playingTime);
        if (channel < 0) return;
        var strength = float.Clamp(playingCurve.Evaluate(playingTime), 0, 1);
        var clip = FindClip(TimeToNextKey(playingCurve), strength, playingRandomize);
        if (clip.tapticType == TapticType.None) return;
        engine?.Play(clip.tapticType, clip.duration, clip.strength);
        channels[channel] += clip.duration;
    }

    /// <summary>An effect must end before the curve turns, except at its last key: then any length will do.</summary>
    private float TimeToNextKey(Curve curve)
    {
        var next = Array.Find(curve.keys, key => key.time > playingTime).time;
        return next == curve.duration ? AnyLength : next - playingTime;
    }
}
