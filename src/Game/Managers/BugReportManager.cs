using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// Keeps on the disk how far the game has come while it loads. When loading breaks off, the next start reports where. Whatever else goes wrong is
/// reported once.
/// </summary>
public sealed class BugReportManager : BaseManager<BugReportManager>
{
    private const int MostPlaces = 4;

    private readonly HashSet<string> sentList = [];
    private string[] preparedData = [];

    /// <summary>What has gone wrong since the start, and where, each once.</summary>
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

    /// <summary>Forgets how far the game has come, since loading went well, or has been reported.</summary>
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

    /// <summary>Notes an error, on any thread. What it says is left out: the names of files can hold that of a person.</summary>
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

    /// <summary>Tells of a fault, and on which system it was: some happen only on one of them.</summary>
    private static void Report(string name, params (string, string)[] told)
    {
        var system = OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";
        AnalyticsManager.SendStartEvent(name, [("version", $"{ProductInfo.VERSION}"), ("system", system), .. told]);
    }

    /// <summary>Does something on the disk. A full one must not keep the game from starting.</summary>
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
