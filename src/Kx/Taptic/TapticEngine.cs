/*
 * Hands requests to the active module, which picks the effects and calls back Play to send them to
 * the bridge. Until a module is set, PlaySingle and PlayCurve do nothing. A module's curve
 * advances only through Update.
 */
using KX.Engine;

namespace KX.Taptic;

/// <summary>Lets players feel what happens. Without a bridge to a device it does nothing.</summary>
public sealed class TapticEngine(ITapticBridge? bridge = null) : ITapticEngine, ITapticEngineInternal
{
    private readonly ITapticBridge bridge = bridge ?? new TapticBridgeDummy();
    private ITapticModuleInternal? activeModule;
    private bool isMuted;

    public ITapticEngine SetActiveModule(ITapticModule? module)
    {
        if (!IsSupported()) return this;
        // A module without the internal interface becomes null here, which leaves the engine as
        // silent as passing null.
        activeModule = module as ITapticModuleInternal;
        activeModule?.Initialize(this);
        return this;
    }

    public void PlaySingle(TapticType type)
    {
        if (!isMuted) activeModule?.PlaySingle(type);
    }

    public void PlayCurve(Curve curve, bool randomize)
    {
        if (!isMuted) activeModule?.PlayCurve(curve, randomize);
    }

    public void Play(TapticType type, float duration, float strength)
    {
        // Checked again because a curve begun before Mute runs on in Update: its effects are
        // dropped while its time passes.
        if (!isMuted) bridge.Play(type, duration, strength);
    }

    public void SetMaxChannels(int value) => activeModule?.SetMaxChannels(value);
    public void Mute() => isMuted = true;
    public void Unmute() => isMuted = false;
    public bool IsPlaying() => activeModule?.IsPlaying() ?? false;
    public bool IsSupported() => bridge.IsSupported();
    public void Update() => activeModule?.Update();
}
