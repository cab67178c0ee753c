namespace ObbDownloader;

/// <summary>What a system offers that keeps a part of the game's content in a file of its own. It reports to a listener.</summary>
public interface IObbDownloader
{
    /// <summary>False when all content is there already.</summary>
    bool StartDownload();

    bool IsFinished();
    void VerifyObb();
    void RequestAppRestart();
    void PauseDownload();
    void ResumeDownload();
    void OnActivityStop();
    void OnActivityResume();
    void OnBackButton();
}
