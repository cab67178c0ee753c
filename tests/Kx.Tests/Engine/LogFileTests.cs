using KX.Engine;

namespace KX.Tests.Engine;

public sealed class LogFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_file_keeps_what_was_written_last_and_never_grows_beyond_its_limit()
    {
        using (var file = new LogFile(folder, limit: 1000))
            for (var i = 0; i < 100; i++) Log.Info($"line {i}");
        Log.Info("after the end");

        Assert.All(Directory.GetFiles(folder), file => Assert.InRange(new FileInfo(file).Length, 1, 1000));
        var lines = File.ReadAllLines(Path.Combine(folder, "log.old.txt")).Concat(File.ReadAllLines(Path.Combine(folder, "log.txt")));
        Assert.EndsWith("line 99", lines.Last());
        Assert.EndsWith("line 98", lines.SkipLast(1).Last());
    }

    [Fact]
    public void The_next_start_keeps_the_log_of_the_last()
    {
        using (new LogFile(folder)) Log.Error("it broke", new InvalidOperationException("because"));
        using (new LogFile(folder)) Log.Info("again");

        var old = File.ReadAllText(Path.Combine(folder, "log.old.txt"));
        Assert.Matches(@"^\d\d:\d\d:\d\d\.\d{3} Error   it broke\n.*because", old);
    }

    [Theory]
    [InlineData("GET https://host/u/profile?accessId=S3CRET&lang=en", "lang=en")]
    [InlineData("Authorization: Bearer S3CRET", "Bearer")]
    [InlineData("{\"devKey\": \"S3CRET\", \"name\": \"Ann\"}", "Ann")]
    [InlineData("password=S3CRET", "password")]
    public void Secrets_are_left_out(string text, string remains)
    {
        var line = LogLine.Format(LogLevel.Info, text, new InvalidOperationException(text));
        Assert.DoesNotContain("S3CRET", line);
        Assert.Contains(remains, line);
    }
}
