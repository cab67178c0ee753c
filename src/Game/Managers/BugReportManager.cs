using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// Saves to disk how far the game has come while it loads. If loading fails, the next start reports this progress. All logged exceptions are reported
/// as well, each once.
/// </summary>
public sealed class BugReportManager : BaseManager<BugReportManager>
{
    private const int MostPlaces = 4;

    private readonly HashSet<string> sentList = [];
    private string[] preparedData = [];

    /// <summary>All errors since the start with their places in the code, each once.</summary>
    public string[] faults
    {
        get
        {
            lock (sentList) return [.. sentList];
        }
    }

    private static string file => Path.Combine(DataFolder.Path, "loading.txt");

    public static void SendProgress(string iterationName)
    {
        var time = WallClock.UtcNow.ToString("yyyy-MM-dd HH:mm:sszzz", CultureInfo.InvariantCulture);
        Try(() => File.AppendAllText(file, $"{time} {iterationName}\n"));
    }

    /// <summary>Deletes the saved progress after a successful start, or after it was read for the report.</summary>
    public static void ResetProgress() => Try(() => File.Delete(file));

    public override void OnCreate()
    {
        Try(() => preparedData = File.Exists(file) ? File.ReadAllLines(file) : []);
        ResetProgress();
        Log.Written += Hear;
    }

    protected override void OnDestroy() => Log.Written -= Hear;

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (preparedData.Length > 0)
            Report("loading_progress", ("step", preparedData[^1].Split(' ', 3)[^1]), ("steps", string.Join('\n', preparedData)));
        preparedData = [];
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>
    /// Records an error. Can be called on any thread. The error's message is left out, since it can contain the path of a file with the name of a
    /// person.
    /// </summary>
    private void Hear(LogLevel level, string text, Exception? error)
    {
        if (error?.GetBaseException() is not { } cause) return;
        var fault = cause.GetType().Name;
        var places = string.Join(" < ", new StackTrace(cause).GetFrames().Select(frame => frame.GetMethod()).OfType<MethodBase>()
            .Where(method => method.DeclaringType?.Assembly != typeof(object).Assembly).Take(MostPlaces)
            .Select(method => $"{method.DeclaringType?.Name}.{method.Name}"));
        lock (sentList)
            if (!sentList.Add($"{fault} {places}")) return;
        Report("bug_report", ("fault", fault), ("at", places));
    }

    /// <summary>Reports an error with the game's version and the operating system, since some errors occur only on one system.</summary>
    private static void Report(string name, params (string, string)[] told)
    {
        var system = OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";
        AnalyticsManager.SendStartEvent(name, [("version", $"{ProductInfo.VERSION}"), ("system", system), .. told]);
    }

    /// <summary>Accesses the disk. Errors, such as a full disk, must not keep the game from starting.</summary>
    private static void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} can't be used: {error.Message}");
        }
    }
}
