using KX.Engine;

namespace KX.Taptic;

/// <summary>What callers use to make a device felt.</summary>
public interface ITapticEngine
{
    /// <summary>The module decides what is played for a request. Without a device that can be felt there is none.</summary>
    ITapticEngine SetActiveModule(ITapticModule? module);

    void PlaySingle(TapticType type);

    /// <summary>Follows a strength from 0 to 1 over time; randomly among the effects that fit equally well.</summary>
    void PlayCurve(Curve curve, bool randomize);

    /// <summary>How many effects of a curve may overlap.</summary>
    void SetMaxChannels(int value);

    void Mute();
    void Unmute();
    bool IsPlaying();
    bool IsSupported();

    /// <summary>Once for each frame.</summary>
    void Update();
}

/// <summary>What a module may ask of its engine.</summary>
public interface ITapticEngineInternal
{
    /// <summary>A vibration of so many seconds; without duration or strength the named effect.</summary>
    void Play(TapticType type, float duration, float strength);
}
