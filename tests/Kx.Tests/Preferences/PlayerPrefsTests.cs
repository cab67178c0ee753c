using KX.Engine;

namespace KX.Tests.Preferences;

public sealed class PlayerPrefsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string formerFolder = DataFolder.Path;
    private readonly List<string> log = [];

    public PlayerPrefsTests()
    {
        DataFolder.Path = folder;
        Log.Written += Remember;
        PlayerPrefs.debugMode = true;
        PlayerPrefs.Initialize();
    }

    public void Dispose()
    {
        (PlayerPrefs.debugMode, Frame.TimeScale, DataFolder.Path) = (false, 1, formerFolder);
        Log.Written -= Remember;
        Coroutines.StopAll();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void ChangesAreSavedAfterDelayAndNeverLogged()
    {
        Frame.TimeScale = 0;
        PlayerPrefs.SetString("Login.Ticket", "S3CRET");
        PlayerPrefs.SetBool("Flag", true);
        PlayerPrefs.SetFloat("Share", 0.1f);
        Assert.Equal((1, 0.1f, "S3CRET", "else"), (PlayerPrefs.GetInt("Flag", 0), PlayerPrefs.GetFloat("Share", 0),
            PlayerPrefs.GetString("Login.Ticket", ""), PlayerPrefs.GetString("Flag", "else")));

        Run(2.5f);
        Assert.Equal(0, CountSaves());
        Run(1);
        Assert.Equal(1, CountSaves());

        PlayerPrefs.SetString("Flag", null);
        PlayerPrefs.SaveAndWait();
        Coroutines.StopAll(); // the game restarts
        PlayerPrefs.SetBool("After.Restart", true);
        PlayerPrefs.Initialize();
        Run(3.5f);
        Assert.Equal(3, CountSaves());

        PlayerPrefs.SaveAndWait();
        var next = new PreferenceStore(new DiskFiles(Path.Combine(folder, "CacheDataV2")));
        Assert.Equal("S3CRET", next.Get("Login.Ticket", PreferenceType.Text));
        Assert.Equal((false, true), (next.Has("Flag"), next.Has("After.Restart")));
        Assert.DoesNotContain(log, line => line.Contains("S3CRET"));
    }

    private static void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            Frame.Advance(0.1f);
            Coroutines.Step();
        }
    }

    private int CountSaves()
    {
        lock (log) return log.Count(line => line == "[PP] Saving...");
    }

    private void Remember(LogLevel level, string text, Exception? error)
    {
        lock (log) log.Add(text);
    }
}
