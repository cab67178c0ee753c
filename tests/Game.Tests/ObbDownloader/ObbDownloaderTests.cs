using KX.Engine;
using ObbDownloader;
using Stage.Input;
using Stage.Testing;

namespace Game.Tests.ObbDownloader;

public class ObbDownloaderTests
{
    private static readonly List<string> events = [];

    public ObbDownloaderTests() => events.Clear();

    [Fact]
    public void ADownloadIsWaitedForAndFollowedByOneRestart()
    {
        var download = new ObbDownloaderManager(new Downloader { framesLeft = 2 }, new Listener()).Download();
        for (var i = 0; i < 5; i++) Assert.True(download.MoveNext());
        Assert.Equal(["starting", "asked", "asked", "asked", "finished", "restart"], events);
    }

    [Fact]
    public void ContentThatIsThereIsOnlyChecked()
    {
        var download = new ObbDownloaderManager(new Downloader(), new Listener()).Download();
        for (var i = 0; i < 5; i++) Assert.True(download.MoveNext());
        Assert.Equal(["finished", "verify"], events);
    }

    [Fact]
    public void ContentThatCameWithTheProgramIsMissedByItsFolders()
    {
        var former = ContentFolder.Path;
        using var log = new HeardLog();
        new PackagedContent().VerifyObb();
        ContentFolder.Path = "nowhere";
        new PackagedContent().VerifyObb();
        ContentFolder.Path = former;

        Assert.Equal(["data", "pictures", "sounds", "texts"], log.texts.Select(line => Path.GetFileName(line)));
    }

    [Fact]
    public void TheDownloaderHearsOfTheBackKeyAndOfPauses()
    {
        var driver = new Driver();
        var listener = driver.stage.root.Add(new Listener());
        driver.Key(Key.Escape);
        _ = new ObbDownloaderManager(new Downloader(), listener);
        driver.Key(Key.Escape);
        Application.Pause(true);
        Application.Pause(false);
        listener.DestroyNow();
        Application.Pause(true);
        Assert.Equal(["back", "stop", "resume"], events);
    }

    private sealed class Listener : ObbDownloaderListener
    {
        public override void OnDownloadStarting() => events.Add("starting");
        public override void OnDownloadFinished() => events.Add("finished");
    }

    private sealed class Downloader : IObbDownloader
    {
        public int framesLeft { get; set; }

        public bool StartDownload() => framesLeft > 0;

        public bool IsFinished()
        {
            events.Add("asked");
            return framesLeft-- == 0;
        }

        public void VerifyObb() => events.Add("verify");
        public void RequestAppRestart() => events.Add("restart");
        public void PauseDownload() { }
        public void ResumeDownload() { }
        public void OnActivityStop() => events.Add("stop");
        public void OnActivityResume() => events.Add("resume");
        public void OnBackButton() => events.Add("back");
    }
}
