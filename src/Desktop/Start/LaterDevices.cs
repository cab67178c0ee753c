using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Sounds;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Opens devices only after the first frame, so that they don't delay it. Sounds need the whole processor while they load, so they wait for the menu.
/// </summary>
internal sealed class LaterDevices(GameWindow window) : IDisposable
{
    /// <summary>How long after the first frame the sounds are loaded. By then the menu is usually open.</summary>
    private static readonly TimeSpan beforeSounds = TimeSpan.FromSeconds(0.5);

    private readonly SpeechDevice speech = new();
    private SoundDevice? sounds;

    public void Open()
    {
        StartTime.Tell("First picture");
        Speech.device = speech;
        SDL_InitSubSystem(SDL.SDL_InitFlags.SDL_INIT_GAMEPAD);
        Task.Delay(beforeSounds).ContinueWith(_ =>
        {
            var icon = WindowIcon.Draw();
            ThreadUtil.instance?.ExecuteOnMainThread(() => ShowIcon(icon), async: true);
            var mixer = new Mixer(new SoundBank(ContentFolder.Of("sounds")));
            ThreadUtil.instance?.ExecuteOnMainThread(() => sounds = new SoundDevice(mixer), async: true);
        }, TaskScheduler.Default);
    }

    /// <summary>
    /// Reopens the sound devices if they were lost. Call this once per frame. SDL finds a restarted sound service only after all old devices were
    /// closed.
    /// </summary>
    public void Follow()
    {
        if (sounds?.IsLost() != true) return;
        var isTalking = speech.isOpen;
        speech.Close();
        sounds.Close();
        sounds.Open();
        if (isTalking) speech.Open();
    }

    public void Dispose()
    {
        speech.Dispose();
        sounds?.Dispose();
    }

    private void ShowIcon(SKBitmap icon)
    {
        using (icon) window.SetIcon(icon);
    }
}
