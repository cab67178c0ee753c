using System.Diagnostics;
using Server.Web;

namespace Server.Tests.Web;

public sealed class ServerStartTests
{
    /// <summary>A folder that bears the name of one of its files keeps it out of there, as a full disk or missing rights do.</summary>
    [Theory]
    [InlineData("claim")]
    [InlineData("people.db")]
    public async Task AServerThatCannotUseItsFolderSaysSoInOneLine(string file)
    {
        using var folder = new TestFolder();
        Directory.CreateDirectory(folder[file]);
        using var server = Process.Start(new ProcessStartInfo("dotnet",
            [typeof(RunningServer).Assembly.Location, "--port", "0", "--data", folder.path])
        {
            RedirectStandardError = true,
        })!;
        try
        {
            var said = await server.StandardError.ReadToEndAsync().WaitAsync(Patience.Longest);
            await server.WaitForExitAsync();
            Assert.Contains(folder.path, Assert.Single(said.Split('\n', StringSplitOptions.RemoveEmptyEntries)));
            Assert.Equal(1, server.ExitCode);
        }
        finally
        {
            server.Kill();
        }
    }
}
