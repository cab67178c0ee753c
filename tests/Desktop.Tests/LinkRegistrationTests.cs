namespace Desktop.Tests;

public class LinkRegistrationTests
{
    [Theory]
    [InlineData("/home/ann/Velmora", "/home/ann/Velmora")]
    [InlineData("""/home/ann/100% "$HOME" a\b/Velmora""", """/home/ann/100%% \\"\\$HOME\\" a\\\\b/Velmora""")]
    public void DesktopEntryEscapesProgramPath(string program, string written)
        => Assert.Contains($"\nExec=\"{written}\" %u\n", LinkRegistration.WriteEntry(program));

    [Fact]
    public void LinkRegistrationIsRepeatedUntilXdgMimeSucceeds()
    {
        if (!OperatingSystem.IsLinux()) return;
        var home = Directory.CreateTempSubdirectory().FullName;
        var (path, told) = (Environment.GetEnvironmentVariable("PATH"), $"{home}/told");
        try
        {
            Environment.SetEnvironmentVariable("PATH", $"{home}:{path}");
            foreach (var answer in new[] { 1, 0, 0 })
            {
                File.WriteAllText($"{home}/xdg-mime", $"#!/bin/sh\necho $1 >> {told}\nexit {answer}\n");
                File.SetUnixFileMode($"{home}/xdg-mime", UnixFileMode.UserRead | UnixFileMode.UserExecute | UnixFileMode.UserWrite);
                LinkRegistration.RegisterOnLinux("/home/ann/Velmora", $"{home}/share");
            }
            Assert.Equal(["default", "default"], File.ReadAllLines(told));
            Assert.True(File.Exists($"{home}/share/applications/velmora-links.desktop"));
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", path);
            Directory.Delete(home, recursive: true);
        }
    }
}
