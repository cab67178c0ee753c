using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// Reports logged exceptions, and starts of the game that weren't completed. Each start saves its steps to a file, and deletes the file at the end.
/// If the next start still finds the file, it reports the steps.
/// </summary>
public sealed class BugReportManager : BaseManager<BugReportManager>
{
    private const int MaxPlaces = 4;

    private readonly HashSet<string> sentList = [];
    private string[] preparedData = [];

    /// <summary>The types of all exceptions that were logged since the start, with their places in the code, each once.</summary>
    public string[] errors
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
        Log.Written += OnLog;
    }

    protected override void OnDestroy() => Log.Written -= OnLog;

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (preparedData.Length > 0)
            Report("loading_progress", ("step", preparedData[^1].Split(' ', 3)[^1]), ("steps", string.Join('\n', preparedData)));
        preparedData = [];
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>
    /// Reports the exception of a log entry, unless the same one was already reported. Can be called on any thread. The exception's message is left
    /// out, since it can contain a path with the name of a person.
    /// </summary>
    private void OnLog(LogLevel level, string text, Exception? error)
    {
        if (error?.GetBaseException() is not { } cause) return;
        var errorType = cause.GetType().Name;
        var places = string.Join(" < ", new StackTrace(cause).GetFrames().Select(frame => frame.GetMethod()).OfType<MethodBase>()
            .Where(method => method.DeclaringType?.Assembly != typeof(object).Assembly).Take(MaxPlaces)
            .Select(method => $"{method.DeclaringType?.Name}.{method.Name}"));
        lock (sentList)
            if (!sentList.Add($"{errorType} {places}")) return;
        Report("bug_report", ("fault", errorType), ("at", places));
    }

    /// <summary>Sends an event with the game's version and the operating system, since some errors occur only on one system.</summary>
    private static void Report(string name, params (string, string)[] parameters)
    {
        var system = OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";
        AnalyticsManager.SendStartEvent(name, [("version", $"{ProductInfo.Release}"), ("system", system), .. parameters]);
    }

    /// <summary>
    /// Runs an action that accesses the disk. Errors, such as a full disk, are only logged, because they must not keep the game from starting.
    /// </summary>
    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} can't be used: {error.Message}");
        }
    }
}
