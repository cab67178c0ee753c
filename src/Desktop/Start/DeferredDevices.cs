using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Sounds;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Sets up gamepads, sounds and voice chat only after the first frame, so that they don't delay it.</summary>
internal sealed class DeferredDevices(GameWindow window) : IDisposable
{
    /// <summary>
    /// How long after the first frame the sounds are loaded. Loading them keeps all processor cores busy, and would slow down the opening of the
    /// menu.
    /// </summary>
    private static readonly TimeSpan beforeSounds = TimeSpan.FromSeconds(0.5);

    private readonly VoiceChatDevice voiceChat = new();
    private SoundDevice? sounds;

    public void Open()
    {
        StartTime.LogStep("First picture");
        VoiceChatHardware.device = voiceChat;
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
    /// Reopens all sound devices if the one for the game's sounds is lost or missing. All are closed first, because SDL doesn't find a restarted
    /// sound service otherwise. Call this once per frame.
    /// </summary>
    public void Follow()
    {
        if (sounds?.IsLost() != true) return;
        var isTalking = voiceChat.isOpen;
        voiceChat.Close();
        sounds.Close();
        sounds.Open();
        if (isTalking) voiceChat.Open();
    }

    public void Dispose()
    {
        voiceChat.Dispose();
        sounds?.Dispose();
    }

    private void ShowIcon(SKBitmap icon)
    {
        using (icon) window.SetIcon(icon);
    }
}
