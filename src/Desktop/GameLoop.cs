using KX;
using KX.Engine;
using SDL;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Links;
using VL2.Managers;
using VL2.MapEditor;
using VL2.Matches;
using VL2.Online;
using VL2.Starter;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The main loop: runs and shows frames until the window closes.</summary>
public sealed unsafe class GameLoop : IDisposable
{
    /// <summary>Seconds between frames while the window isn't visible.</summary>
    private const double IntervalWhenHidden = 0.2;

    /// <summary>
    /// The maximum number of milliseconds between frames while only small animations run, such as heroes in a menu, which move 12 times per second.
    /// </summary>
    private const int LongestRest = 83;

    /// <summary>
    /// The maximum number of milliseconds between frames while the player seems to be away. Even small animations have stopped then. Any input ends
    /// the wait.
    /// </summary>
    private const int LongestSleep = 250;

    /// <summary>The maximum number of different frame errors that are logged, so that they can't fill the disk.</summary>
    private const int MaxErrors = 200;

    private readonly GameWindow window;
    private readonly FrameLoop frames = new();
    private readonly Pictures pictures = new(ContentFolder.Of("pictures"));
    private readonly FramePacer framePacer = new();
    private readonly SleepDetector sleepDetector = new();
    private readonly FramePainter painter;
    private readonly SystemInput input;
    private readonly Cursors cursors;
    private readonly ShutdownSignals signals;
    private readonly LazyEmbeddedServer server;
    private readonly DeferredDevices devices;
    private readonly LinkPipe? linkPipe;

    /// <summary>The errors already written to the log.</summary>
    private readonly HashSet<string> loggedErrors = [];

    /// <summary>Volatile, because signal handlers set it on another thread.</summary>
    private volatile bool mustEnd;

    /// <param name="serverFolder">
    /// The folder in which the bundled server stores its data; null for the folder "server" in the player's data folder.
    /// </param>
    public GameLoop(StartOptions options, string? serverFolder = null)
    {
        server = new LazyEmbeddedServer(serverFolder ?? Path.Combine(DataFolder.Path, "server"));
        EntryPoint.Init();
        Application.isDeveloper = WeakReferenceInfo.enabled = CallbackTable.enabled = options.isDeveloper;
        var settings = UsersManager.ReadSettings();
        // The gallery stays in a window, whatever the game's settings.
        if (!options.opensGallery) (settings ?? new Settings().Default()).ApplyToDevices();
        var languages = SystemLanguages.Get();
        var preparation = Task.Run(() => Prepare(settings, languages));
        if (!options.opensGallery && ChosenServer.address == null) _ = server.Find(); // starts the server early, so that it is ready when needed
        // before the window opens, or GpuCrashDetector would blame the graphics card for a start that the user cancelled
        signals = new ShutdownSignals(Close);
        window = new GameWindow("Velmora", 1280, 720);
        preparation.GetAwaiter().GetResult();
        painter = new FramePainter(frames, pictures);
        input = new SystemInput(window, frames, painter, close: RequestClose);
        cursors = new Cursors(window);
        devices = new DeferredDevices(window);
        frames.onError = Report;
        ApplyWindowChanges(); // now, because the first event can already contain a mouse position
        WindowSystem.Reset(frames);
        WindowSystem.WindowOpened += _ => framePacer.IgnoreFrameTime(); // opening a window takes long, which mustn't shorten its fade-in
        WindowSystem.WindowClosed += OnClosed;
        Clipboard.Connect(() => SDL_GetClipboardText() ?? "", text => SDL_SetClipboardText(text));
        FirstWindow.Open(options, frames, pictures, server);
        Application.Quitting += Close;
        Application.FrameRequested += Wake;
        Application.UrlRequested += OpenUrl;
        Application.AttentionRequested += window.RequestAttention;
        if (!options.opensGallery)
            linkPipe = new LinkPipe(DataFolder.Path, link => ThreadUtil.instance?.ExecuteOnMainThread(() => Follow(link), async: true));
    }

    /// <summary>Whether the program is to end. No more frames run then.</summary>
    public bool isClosing => mustEnd;

    /// <summary>Whether the graphics card draws; otherwise the processor does.</summary>
    public bool usesGpu => window.surface is GlSurface;

    /// <summary>Pixels per stage unit.</summary>
    public float pixelScale => frames.pixelScale;

    public void Run()
    {
        while (!isClosing) RunFrame();
    }

    /// <summary>Waits until the next frame is due, and runs it.</summary>
    public void RunFrame()
    {
        Application.isThrottled = painter.isResting || window.isHidden;
        if (painter.isResting) SDL_WaitEventTimeout(null, LastInputDevice.isIdle ? LongestSleep : LongestRest);
        var (seconds, realSeconds) = framePacer.Next(FrameInterval());
        if (sleepDetector.HasSlept()) Redraw();
        RunFrame(seconds, realSeconds);
    }

    /// <param name="isShown">Whether to draw the frame. Tests that run a match quickly can skip it.</param>
    public void RunFrame(float seconds, double? realSeconds = null, bool isShown = true)
    {
        input.Read();
        ApplyWindowChanges(); // after the events, which can change the window's size
        frames.Step(seconds, realSeconds);
        window.SetTextInputArea(GetTextInputArea());
        cursors.Follow();
        if (isShown && !window.isHidden && painter.Paint(frames.pixelScale * window.detail, window.BeginFrame, window.ResumeFrame)) window.Present();
        frames.End();
        if (Frame.Number == 1) devices.Open();
        devices.Follow();
    }

    public void Dispose()
    {
        Application.Quitting -= Close;
        Application.FrameRequested -= Wake;
        Application.UrlRequested -= OpenUrl;
        Application.AttentionRequested -= window.RequestAttention;
        signals.Dispose();
        linkPipe?.Dispose();
        EntryPoint.Term();
        server.Dispose();
        devices.Dispose();
        input.Dispose();
        cursors.Dispose();
        pictures.Dispose();
        window.Dispose();
        if (AudioInitializer.Release()) SDL_Quit();
    }

    private static void OpenUrl(Uri page)
    {
        if (!SDL_OpenURL(page.AbsoluteUri)) Log.Warning($"{page} can't be shown: {SDL_GetError()}");
    }

    /// <summary>Prepares the first frame while the system opens the window. The first text and the first picture take by far the longest.</summary>
    private void Prepare(Settings? settings, IReadOnlyList<string> languages)
    {
        var picture = Task.Run(() => pictures.Get("icon/back"));
        FirstLanguage.Load(settings, languages);
        Fonts.Layout("Velmora", Theme.title);
        picture.Wait();
    }

    /// <summary>Redraws everything, since some graphics cards lose all textures while the machine sleeps.</summary>
    private void Redraw()
    {
        pictures.DiscardImages();
        (window.surface as GlSurface)?.context.PurgeResources();
        painter.Repaint();
    }

    /// <summary>
    /// Closes the game. If the game asks a question first, the window is brought to the foreground, since it may be minimised or covered.
    /// </summary>
    private void RequestClose()
    {
        Application.Close();
        if (!mustEnd) window.Raise();
    }

    private void Close() => mustEnd = true;

    /// <summary>
    /// Frees memory after a battle or the map editor was closed. This waits for the next frame, when nothing refers to the closed window any more.
    /// </summary>
    private static void OnClosed(LayoutWindow window)
    {
        if (window is GameplayScreen or EditorHUDScreen) Coroutines.RunNextFrame(MemoryManager.FreeMemory);
    }

    /// <summary>
    /// Called when somebody starts the game while it is already running. Brings this window to the foreground, and opens the link if there is one.
    /// </summary>
    private void Follow(string link)
    {
        window.Raise();
        if (link != "") DeepLinkManager.OnDeepLink(link);
    }

    private static void Wake()
    {
        var systemEvent = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&systemEvent);
    }

    private double FrameInterval()
    {
        if (window.isHidden) return IntervalWhenHidden;
        return Application.targetFrameRate > 0 ? Math.Max(window.refreshInterval, 1.0 / Application.targetFrameRate) : window.refreshInterval;
    }

    /// <summary>Logs an error, and lets the game continue. An error that repeats in every frame is logged once.</summary>
    private void Report(Exception error)
    {
        if (loggedErrors.Count < MaxErrors && loggedErrors.Add(error.ToString())) Log.Error("An error occurred in a frame", error);
    }

    /// <summary>
    /// The area of the active text field in pixels; null if there is none. Also null in a frame in which the game has ended the composition of a
    /// word, so that the system discards the word.
    /// </summary>
    private Rect? GetTextInputArea()
    {
        if (TextComposition.isTaken || WindowInput.Selected is not InputFieldComponent { isFocusable: true } field) return null;
        var (place, scale) = (field.placeOnStage, frames.pixelScale);
        return new Rect(place.x * scale, place.y * scale, place.width * scale, place.height * scale);
    }

    /// <summary>Adopts changes of the window's size and of the settings.</summary>
    private void ApplyWindowChanges()
    {
        window.ApplySettings();
        window.RememberPlace();
        var (width, height) = window.size;
        frames.Resize(new(width, height), Screen.interfaceScale);
    }
}
