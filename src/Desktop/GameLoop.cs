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

/// <summary>Runs the game in its window: lets a frame happen and shows it, until the window closes.</summary>
public sealed unsafe class GameLoop : IDisposable
{
    /// <summary>Seconds between two frames of a window that nobody sees.</summary>
    private const double IntervalWhenHidden = 0.2;

    /// <summary>The most milliseconds between two frames while only heroes in a menu move, which they do 12 times a second.</summary>
    private const int LongestRest = 83;

    /// <summary>
    /// The most milliseconds between two frames when nobody is there, and the heroes rest, too. Any key or move of the mouse ends that.
    /// </summary>
    private const int LongestSleep = 250;

    /// <summary>The most different faults that are written to the log. Nobody reads more of them, and they would fill the disk.</summary>
    private const int MostFaults = 200;

    private readonly GameWindow window;
    private readonly FrameLoop frames = new();
    private readonly Pictures pictures = new(ContentFolder.Of("pictures"));
    private readonly FramePacer pacer = new();
    private readonly SleepWatch sleep = new();
    private readonly FramePainter painter;
    private readonly SystemInput input;
    private readonly Cursors cursors;
    private readonly EndSignals signals;
    private readonly OwnServer server;
    private readonly LaterDevices devices;
    private readonly LinkDoor? links;

    /// <summary>The faults that were written to the log.</summary>
    private readonly HashSet<string> faults = [];

    /// <summary>Signals of the system set it on a thread of their own.</summary>
    private volatile bool mustEnd;

    /// <param name="serverFolder">Where the server that comes with the game keeps its people, if not where this player's things are.</param>
    public GameLoop(StartOptions options, string? serverFolder = null)
    {
        server = new OwnServer(serverFolder ?? Path.Combine(DataFolder.Path, "server"));
        EntryPoint.Init();
        Application.isDeveloper = WeakReferenceInfo.enabled = CallbackTable.enabled = options.isDeveloper;
        var settings = UsersManager.ReadSettings();
        // The gallery stays in a window, whatever the game's settings.
        if (!options.opensGallery) (settings ?? new Settings().Default()).ApplyToDevices();
        var languages = SystemLanguages.Get();
        var preparation = Task.Run(() => Prepare(settings, languages));
        if (!options.opensGallery && ChosenServer.address == null) _ = server.Find(); // it is there when the game needs it
        signals = new EndSignals(Close); // before the window, or the graphics card would be blamed for a start that somebody has called off
        window = new GameWindow("Velmora", 1280, 720);
        preparation.GetAwaiter().GetResult();
        painter = new FramePainter(frames, pictures);
        input = new SystemInput(window, frames, painter, close: AskToClose);
        cursors = new Cursors(window);
        devices = new LaterDevices(window);
        frames.onError = Report;
        FollowWindow(); // the first thing that the system tells can be where the mouse is
        WindowSystem.Reset(frames);
        WindowSystem.WindowOpened += _ => pacer.ForgiveFrame(); // much is built and painted in it, and then the window fades in
        WindowSystem.WindowClosed += OnClosed;
        Clipboard.Connect(() => SDL_GetClipboardText() ?? "", text => SDL_SetClipboardText(text));
        FirstWindow.Open(options, frames, pictures, server);
        Application.Quitting += Close;
        Application.Woken += Wake;
        Application.PageWanted += ShowPage;
        Application.PlayerCalled += window.CallPlayer;
        if (!options.opensGallery)
            links = new LinkDoor(DataFolder.Path, link => ThreadUtil.instance?.ExecuteOnMainThread(() => Follow(link), async: true));
    }

    /// <summary>Whether the program shall end, so that no more frames happen.</summary>
    public bool isClosing => mustEnd;

    /// <summary>Whether a graphics card draws, or else the processor.</summary>
    public bool usesCard => window.surface is GlSurface;

    /// <summary>Pixels of the window for each unit of the stage.</summary>
    public float pixelScale => frames.pixelScale;

    public void Run()
    {
        while (!isClosing) RunFrame();
    }

    /// <summary>Waits until it is time for the next frame.</summary>
    public void RunFrame()
    {
        Application.isResting = painter.isResting || window.isHidden;
        if (painter.isResting) SDL_WaitEventTimeout(null, LastDevice.isIdle ? LongestSleep : LongestRest);
        var (seconds, realSeconds) = pacer.Next(FrameInterval());
        if (sleep.HasPassed()) DrawAnew();
        RunFrame(seconds, realSeconds);
    }

    /// <param name="isShown">A test that hurries through a match can leave out pictures.</param>
    public void RunFrame(float seconds, double? realSeconds = null, bool isShown = true)
    {
        input.Read();
        FollowWindow(); // after the events, which can change its size
        frames.Step(seconds, realSeconds);
        window.SetTextPlace(PlaceOfWriting());
        cursors.Follow();
        if (isShown && !window.isHidden && painter.Paint(frames.pixelScale * window.detail, window.BeginFrame, window.ResumeFrame)) window.Present();
        frames.End();
        if (Frame.Number == 1) devices.Open();
        devices.Follow();
    }

    public void Dispose()
    {
        Application.Quitting -= Close;
        Application.Woken -= Wake;
        Application.PageWanted -= ShowPage;
        Application.PlayerCalled -= window.CallPlayer;
        signals.Dispose();
        links?.Dispose();
        EntryPoint.Term();
        server.Dispose();
        devices.Dispose();
        input.Dispose();
        cursors.Dispose();
        pictures.Dispose();
        window.Dispose();
        if (SoundService.LetGo()) SDL_Quit();
    }

    private static void ShowPage(Uri page)
    {
        if (!SDL_OpenURL(page.AbsoluteUri)) Log.Warning($"{page} can't be shown: {SDL_GetError()}");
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

    /// <summary>Some graphics cards have forgotten all pictures when the machine wakes up.</summary>
    private void DrawAnew()
    {
        pictures.DrawAnew();
        (window.surface as GlSurface)?.context.PurgeResources();
        painter.Repaint();
    }

    /// <summary>A list of windows also closes one that is minimised or covered. If the game asks something first, the player has to see it.</summary>
    private void AskToClose()
    {
        Application.Close();
        if (!mustEnd) window.Raise();
    }

    private void Close() => mustEnd = true;

    /// <summary>In the next frame nothing holds the land any more on which somebody has fought, or which they have made.</summary>
    private static void OnClosed(LayoutWindow window)
    {
        if (window is GameplayScreen or EditorHUDScreen) Coroutines.RunNextFrame(MemoryManager.ForgetLand);
    }

    /// <summary>The player has started the game once more, perhaps by a link, and now looks there.</summary>
    private void Follow(string link)
    {
        window.Raise();
        if (link != "") DeepLinkManager.OnDeepLink(link);
    }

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

    /// <summary>The game goes on after an error. One that comes back in every frame is written once.</summary>
    private void Report(Exception error)
    {
        if (faults.Count < MostFaults && faults.Add(error.ToString())) Log.Error("Something went wrong in a frame", error);
    }

    /// <summary>None while nobody writes, and for a moment when the game has taken a word: by that the system forgets it.</summary>
    private Rect? PlaceOfWriting()
    {
        if (Composition.isTaken || WindowInput.Selected is not InputFieldComponent { takesKeys: true } field) return null;
        var (place, scale) = (field.placeOnStage, frames.pixelScale);
        return new Rect(place.x * scale, place.y * scale, place.width * scale, place.height * scale);
    }

    /// <summary>The player can have changed the window, or the settings that it follows.</summary>
    private void FollowWindow()
    {
        window.FollowSettings();
        window.RememberPlace();
        var (width, height) = window.size;
        frames.Resize(new(width, height), Screen.interfaceScale);
    }
}
