using KX.Engine;
using Stage.Input;
using Stage.Sounds;
using Stage.Texts;

namespace VL2.Managers;

// How the settings take effect.
public sealed partial class Settings
{
    /// <summary>Sets the values that depend on this device and on the player's language. Used if no settings are stored.</summary>
    public Settings Default()
    {
        languageIndex = Localization.languageIndex;
        resolutionIndex = scales.Count - 1;
        // Desktop computers needn't save battery, so they use the highest frame rate.
        if (!Platform.IsRealPhone) fpsLimit = GetFPSValues()[^1];
        return this;
    }

    public void Apply()
    {
        // Before the player is signed in, the texts keep the language in which the game has started.
        if (Managers.GetState() >= State.AfterAuth) Localization.SetLanguage(languageIndex);
        ApplyToDevices();
        onChanged?.Invoke();
    }

    /// <summary>Applies the settings that concern the device. This is possible before the window opens.</summary>
    public void ApplyToDevices()
    {
        (Sound.musicVolume, Sound.effectsVolume) = (musicVolume, sfxVolume);
        Pad.isMuted = !vibration;
        Screen.isFullScreen = fullscreen;
        Screen.verticalSync = vsync;
        Screen.resolution = GetCurrentScale();
        Screen.particleDensity = GetParticleDensity();
        Screen.interfaceScale = InterfaceSize.all[ClampIndex(uiSize, InterfaceSize.all.Count)].scale;
        Application.targetFrameRate = fpsLimit;
    }
}
