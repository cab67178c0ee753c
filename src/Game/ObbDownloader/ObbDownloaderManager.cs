using System.Collections;

namespace ObbDownloader;

/// <summary>Fetches content that was not installed together with the program.</summary>
public sealed class ObbDownloaderManager
{
    private readonly IObbDownloader downloader;
    private readonly ObbDownloaderListener listener;

    public ObbDownloaderManager(IObbDownloader downloader, ObbDownloaderListener listener)
    {
        (this.downloader, this.listener) = (downloader, listener);
        listener.SetManager(this);
    }

    /// <summary>Never ends by itself: the system starts the program anew, or whoever runs this stops it.</summary>
    public IEnumerator Download()
    {
        if (downloader.StartDownload())
        {
            listener.OnDownloadStarting();
            while (!IsFinished()) yield return null;
            listener.OnDownloadFinished();
            downloader.RequestAppRestart();
        }
        else
        {
            listener.OnDownloadFinished();
            downloader.VerifyObb();
        }
        while (true) yield return null;
    }

    public bool IsFinished() => downloader.IsFinished();
    public void PauseDownload() => downloader.PauseDownload();
    public void ResumeDownload() => downloader.ResumeDownload();
    public void OnActivityStop() => downloader.OnActivityStop();
    public void OnActivityResume() => downloader.OnActivityResume();
    public void OnBackButton() => downloader.OnBackButton();
}
