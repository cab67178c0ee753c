namespace Desktop.Tests;

public sealed class GpuCrashDetectorTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velmora-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void GpuIsAvoidedLongerAfterEachCrash()
    {
        Assert.True(Try(pictures: 1));
        Assert.False(Try(pictures: 2));
        Wait(hours: 2);
        Assert.True(Try(pictures: 1));
        Wait(hours: 2);
        Assert.False(Try(pictures: 2));
        Wait(hours: 25);
        Assert.True(Try(pictures: 2));
        Assert.True(Try(pictures: 2));
    }

    private bool Try(int pictures)
    {
        var crashDetector = new GpuCrashDetector(folder);
        if (!crashDetector.Begin()) return false;
        for (var i = 0; i < pictures; i++) crashDetector.Pass();
        return true;
    }

    private void Wait(int hours)
    {
        foreach (var file in Directory.GetFiles(folder)) File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddHours(-hours));
    }
}
