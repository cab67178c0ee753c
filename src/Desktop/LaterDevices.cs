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
