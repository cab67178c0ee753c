using KX.Engine;

namespace KX.Taptic;

/// <summary>Turns requests into effects.</summary>
public interface ITapticModule
{
    void PlaySingle(TapticType type);
    void PlayCurve(Curve curve, bool randomize);
    void SetMaxChannels(int value);
    bool IsPlaying();
}

/// <summary>What the engine asks of its module.</summary>
public interface ITapticModuleInternal : ITapticModule
{
    void Initialize(ITapticEngineInternal engine);
    void Update();
}
