using System.Runtime.InteropServices;
using KX;
using KX.Engine;
using SDL;
using SkiaSharp;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Sounds;
using Stage.Windows;
using VL2;
using VL2.Accounts;
using VL2.User;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Runs the game in its window: lets a frame happen and shows it, until the window closes.</summary>
public sealed unsafe class GameLoop : IDisposable
{
    private const double IntervalWhenHidden = 0.2;

    /// <summary>
    /// So many milliseconds may pass at most from one frame to the next while nobody does anything, and nothing moves but heroes in a menu: they
    /// do so 15 times a second.
    /// </summary>
    private const int LongestRest = 67;

    /// <summary>From the first picture on. As a rule the menu is there by then.</summary>
    private static readonly TimeSpan beforeSounds = TimeSpan.FromSeconds(0.5);

    private readonly GameWindow window;
    private readonly FrameLoop frames = new();
    private readonly Pictures pictures = new(ContentFolder.Of("pictures"));
    private readonly FramePacer pacer = new();
    private readonly FramePainter painter;
    private readonly SystemInput input;
    private readonly Cursors cursors;
    private readonly PosixSignalRegistration[] signals;
    private readonly OwnServer server;
    private SoundDevice? soundDevice;
    private volatile bool isClosing;
    private string? lastFault;

    /// <param name="serverFolder">Where the server that comes with the game keeps its people, if not where this player's things are.</param>
    public GameLoop(StartOptions options, string? serverFolder = null)
    {
        server = new OwnServer(serverFolder ?? Path.Combine(DataFolder.Path, "server"));
        EntryPoint.Init();
        Application.isDeveloper = WeakReferenceInfo.enabled = options.isDeveloper;
        var settings = UsersManager.ReadSettings();
        // The gallery stays in a window, whatever the game's settings.
        if (!options.opensGallery) (settings ?? new Settings().Default()).ApplyToScreen();
        var languages = SystemLanguages.Get();
        var preparation = Task.Run(() => Prepare(settings, languages));
        if (!options.opensGallery && ChosenServer.address == null) _ = server.Find(); // it is there when the game needs it
        window = new GameWindow("Velmora", 1280, 720);
        preparation.GetAwaiter().GetResult();
        painter = new FramePainter(frames, pictures);
        input = new SystemInput(window, frames, painter);
        cursors = new Cursors(window.displayScale);
        frames.onError = Report;
        WindowSystem.Reset(frames);
        WindowSystem.WindowOpened += _ => pacer.ForgiveFrame(); // much is built and painted in it, and then the window fades in
        Clipboard.Connect(() => SDL_GetClipboardText() ?? "", text => SDL_SetClipboardText(text));
        FirstWindow.Open(options, frames, pictures, server);
        Application.Quitting += Close;
        Application.Woken += Wake;
        signals = [Heed(PosixSignal.SIGINT), Heed(PosixSignal.SIGTERM), Heed(PosixSignal.SIGHUP)];
    }

    /// <summary>Pixels of the window for each unit of the stage.</summary>
    public float pixelScale => frames.pixelScale;

    public void Run()
    {
        while (!isClosing) RunFrame();
    }

    /// <summary>As soon as it is time for the next one.</summary>
    public void RunFrame()
    {
        Application.isResting = painter.isResting || window.isHidden;
        if (painter.isResting) SDL_WaitEventTimeout(null, LongestRest);
        var (seconds, realSeconds) = pacer.Next(FrameInterval());
        RunFrame(seconds, realSeconds);
    }

    /// <param name="isShown">A test that hurries through a match can leave out pictures.</param>
    public void RunFrame(float seconds, double? realSeconds = null, bool isShown = true)
    {
        FollowWindow();
        input.Read();
        frames.Step(seconds, realSeconds);
        window.SetTextPlace(PlaceOfWriting());
        cursors.Follow();
        if (isShown && !window.isHidden && painter.Paint(frames.pixelScale * window.detail, window.BeginFrame, window.ResumeFrame)) window.Present();
        frames.End();
        if (Frame.Number == 1) OpenRemainingDevices();
    }

    public void Dispose()
    {
        Application.Quitting -= Close;
        Application.Woken -= Wake;
        foreach (var signal in signals) signal.Dispose();
        EntryPoint.Term();
        server.Dispose();
        soundDevice?.Dispose();
        input.Dispose();
        cursors.Dispose();
        pictures.Dispose();
        window.Dispose();
        SDL_Quit();
    }

    /// <summary>
    /// Reads what the first picture needs while the system is busy opening the window. The first text and the first
    /// picture of all take by far the longest.
    /// </summary>
    private void Prepare(Settings? settings, IReadOnlyList<string> languages)
    {
        var picture = Task.Run(() => pictures.Get("icon/back"));
        FirstLanguage.Load(settings, languages);
        Fonts.Layout("Velmora", Theme.title);
        picture.Wait();
    }

    /// <summary>Closes in good order when the terminal or the system asks for the end, as by the window's own button.</summary>
    private PosixSignalRegistration Heed(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        Close();
    });

    private void Close() => isClosing = true;

    private static void Wake()
    {
        var happened = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&happened);
    }

    private double FrameInterval()
    {
        if (window.isHidden) return IntervalWhenHidden;
        return Application.targetFrameRate > 0 ? Math.Max(window.refreshInterval, 1.0 / Application.targetFrameRate) : window.refreshInterval;
    }

    /// <summary>What takes its time to open comes after the first picture, and what needs the whole processor after the menu.</summary>
    private void OpenRemainingDevices()
    {
        StartTime.Tell("First picture");
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
        Task.Delay(beforeSounds).ContinueWith(_ =>
        {
            var icon = WindowIcon.Draw();
            ThreadUtil.instance?.ExecuteOnMainThread(() => ShowIcon(icon), async: true);
            var mixer = new Mixer(new SoundBank(ContentFolder.Of("sounds")));
            ThreadUtil.instance?.ExecuteOnMainThread(() => soundDevice = new SoundDevice(mixer), async: true);
        }, TaskScheduler.Default);
    }

    private void ShowIcon(SKBitmap icon)
    {
        using (icon) window.SetIcon(icon);
    }

    /// <summary>The game goes on after an error. One that comes back in every frame is written once.</summary>
    private void Report(Exception error)
    {
        var fault = error.ToString();
        if (fault == lastFault) return;
        lastFault = fault;
        Log.Error("Something went wrong in a frame", error);
    }

    private Rect? PlaceOfWriting()
    {
        if (WindowSystem.Selected is not { takesKeys: true } field) return null;
        var (place, scale) = (field.placeOnStage, frames.pixelScale);
        return new Rect(place.x * scale, place.y * scale, place.width * scale, place.height * scale);
    }

    /// <summary>The player can have changed the window, or the settings that it follows.</summary>
    private void FollowWindow()
    {
        window.FollowSettings();
        var (width, height) = window.size;
        frames.Resize(new(width, height), Screen.interfaceScale);
    }
}
