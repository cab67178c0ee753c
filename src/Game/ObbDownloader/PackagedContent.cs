using KX.Engine;

namespace ObbDownloader;

/// <summary>For systems that install all content together with the program: there is nothing to fetch, only to check.</summary>
public sealed class PackagedContent : IObbDownloader
{
    private static readonly string[] folders = ["data", "pictures", "sounds", "texts"];

    public bool StartDownload() => false;

    public bool IsFinished() => true;

    public void VerifyObb()
    {
        foreach (var folder in folders.Select(ContentFolder.Of).Where(folder => !Directory.Exists(folder)))
            Log.Error($"A part of the game is missing, please install it again: {folder}");
    }

    public void RequestAppRestart() { }
    public void PauseDownload() { }
    public void ResumeDownload() { }
    public void OnActivityStop() { }
    public void OnActivityResume() { }
    public void OnBackButton() { }
}
