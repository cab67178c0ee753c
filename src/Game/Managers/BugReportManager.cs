using System.Collections;
using System.Globalization;
using KX.Engine;

namespace VL2.Managers;

/// <summary>
/// Keeps on the disk how far the game has come while it loads. When loading breaks off, the next start reports where.
/// </summary>
public sealed class BugReportManager : BaseManager<BugReportManager>
{
    private string[] preparedData = [];

    private static string file => Path.Combine(DataFolder.Path, "loading.txt");

    public static void SendProgress(string iterationName)
    {
        var time = WallClock.UtcNow.ToString("yyyy-MM-dd HH:mm:sszzz", CultureInfo.InvariantCulture);
        Try(() => File.AppendAllText(file, $"{time} {iterationName}\n"));
    }

    /// <summary>Loading went well, or has been reported.</summary>
    public static void ResetProgress() => Try(() => File.Delete(file));

    public override void OnCreate()
    {
        Try(() => preparedData = File.Exists(file) ? File.ReadAllLines(file) : []);
        ResetProgress();
    }

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (preparedData.Length > 0)
            AnalyticsManager.SendEvent("loading_progress", ("version", $"{ProductInfo.VERSION}"), ("steps", string.Join('\n', preparedData)));
        preparedData = [];
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>A full disk must not keep the game from starting.</summary>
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
