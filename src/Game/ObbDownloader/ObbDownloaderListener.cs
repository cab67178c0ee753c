/*
 * Passes events both ways between a download and the application. Subclasses override the empty
 * callbacks to react to the download, while Escape and pausing go to the manager.
 * ObbDownloaderManager's constructor calls SetManager; until then those inputs are dropped.
 */
using KX.Engine;
using Stage.Input;
using Stage.Scene;

namespace ObbDownloader;

/// <summary>Hears how a download goes, and tells the downloader what the player does meanwhile.</summary>
public class ObbDownloaderListener : Node
{
    private ObbDownloaderManager? obbDownloaderManager;

    public void SetManager(ObbDownloaderManager obbDownloaderManager) => this.obbDownloaderManager = obbDownloaderManager;

    public virtual void OnDownloadStarting() { }
    public virtual void OnDownloadFinished() { }
    public virtual void OnDownloadStateChanged(int state, string description, bool paused, bool indeterminate) { }
    public virtual void OnDownloadProgress(long downloadedBytes, long totalBytes, long timeRemainingMs, float speedKBs) { }

    protected override void OnCreated() => Application.Paused += OnApplicationPause;

    /// <summary>
    /// Mirrors OnCreated: the event would otherwise keep a reference to the destroyed listener and
    /// go on calling it.
    /// </summary>
    protected override void OnDestroyed() => Application.Paused -= OnApplicationPause;

    protected override void Update(float elapsed)
    {
        if (Keyboard.WentDown(Key.Escape)) obbDownloaderManager?.OnBackButton();
    }

    private void OnApplicationPause(bool isPaused)
    {
        if (isPaused) obbDownloaderManager?.OnActivityStop();
        else obbDownloaderManager?.OnActivityResume();
    }
}
