using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Sounds;
using static SDL.SDL3;

namespace Desktop;

/// <summary>What takes its time to open comes after the first picture, and what needs the whole processor after the menu.</summary>
internal sealed class LaterDevices(GameWindow window) : IDisposable
{
    /// <summary>From the first picture on. As a rule the menu is there by then.</summary>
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
    /// Once in each frame. A sound service that was started anew doesn't find the program by itself, and the library looks for it only when nobody
    /// uses the last one any more.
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
