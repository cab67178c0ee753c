/*
 * Checks the log file from start to end: while a LogFile exists, lines given to the static Log go
 * to log.txt in its folder, and older ones are in log.old.txt. Disposing it ends the writing, so
 * each test reads the files only after that. Other tests check that trouble with the disk doesn't
 * reach the caller, and that secrets are cut from a line.
 */
using KX.Engine;

namespace KX.Tests.Engine;

public sealed class LogFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void LogFileKeepsLastLinesWithinSizeLimit()
    {
        using (var file = new LogFile(folder, limit: 1000))
            for (var i = 0; i < 100; i++) Log.Info($"line {i}");
        Log.Info("after the end");

        // The limit holds for each file, not for both together, and neither may be empty.
        Assert.All(Directory.GetFiles(folder), file => Assert.InRange(new FileInfo(file).Length, 1, 1000));
        var lines = File.ReadAllLines(Path.Combine(folder, "log.old.txt")).Concat(File.ReadAllLines(Path.Combine(folder, "log.txt")));
        Assert.EndsWith("line 99", lines.Last());
        Assert.EndsWith("line 98", lines.SkipLast(1).Last());
    }

    [Fact]
    public void TheNextStartKeepsTheLogOfTheLast()
    {
        using (new LogFile(folder)) Log.Error("it broke:\n\tall of it", new InvalidOperationException("because\nof this"));
        using (new LogFile(folder)) Log.Info("again");

        var old = File.ReadAllText(Path.Combine(folder, "log.old.txt"));
        // Line breaks in the message become " | " so that it stays on one line, and the lines of
        // the exception are indented by four spaces.
        Assert.Matches(@"^\d\d:\d\d:\d\d\.\d{3} Error   it broke: \| all of it\n    .*because\n    of this\n$", old);
    }

    [Fact]
    public void AFullDiskEndsTheFileAndNotTheProgram()
    {
        // There is no assertion, since an exception from Info or from closing the file would fail
        // the test.
        using (new LogFile(folder, create: _ => new FullDisk()))
            for (var i = 0; i < 3; i++) Log.Info("no room");
    }

    [Fact]
    public void MissingLogFolderCausesNoError()
    {
        var former = DataFolder.Path;
        File.WriteAllText(Path.Combine(folder, "file"), "");
        // No folder can be created here, because "file" is a file.
        DataFolder.Path = Path.Combine(folder, "file", "below it");
        try
        {
            using (new LogFile(DataFolder.Path)) Log.Info("nowhere to go");
        }
        finally
        {
            // The path is static, so other tests would get the unusable one if it stayed.
            DataFolder.Path = former;
        }
    }

    [Theory]
    [InlineData("GET https://host/u/profile?accessId=S3CRET&lang=en", "lang=en")]
    [InlineData("Authorization: Bearer S3CRET", "Bearer")]
    [InlineData("{\"devKey\": \"S3CRET\", \"name\": \"Ann\"}", "Ann")]
    [InlineData("password=S3CRET", "password")]
    public void SecretsAreRemovedFromLog(string text, string remains)
    {
        // The text is also the message of the exception, so the secret has to vanish from both
        // places.
        var line = LogLine.Format(LogLevel.Info, text, new InvalidOperationException(text));
        Assert.DoesNotContain("S3CRET", line);
        Assert.Contains(remains, line);
    }

    /// <summary>A disk without free space. When the file is closed, it tries again to write what couldn't be written before.</summary>
    private sealed class FullDisk : MemoryStream
    {
        public override void Flush()
        {
            if (Position > 0) throw new IOException("No space left");
        }

        protected override void Dispose(bool disposing) => Flush();
    }
}
