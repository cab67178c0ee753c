namespace Desktop.Tests;

public class StartOptionsTests
{
    [Theory]
    [InlineData("", false, false, false, null)]
    [InlineData("--help", true, false, false, null)]
    [InlineData("--developer", false, true, false, null)]
    [InlineData("gallery", false, false, true, null)]
    [InlineData("gallery input/press --developer", false, true, true, "input/press")]
    public void CommandLineOptionsAreRead(string line, bool wantsHelp, bool isDeveloper, bool opensGallery, string? scene)
    {
        var options = Read(line);
        Assert.Equal((wantsHelp, isDeveloper, opensGallery, scene), (options.wantsHelp, options.isDeveloper, options.opensGallery, options.scene));
    }

    [Fact]
    public void PlayerOptionSelectsAnotherPlayer() => Assert.Equal("Ann", Read("--developer --player Ann").player);

    /// <summary>Any web page can contain such a link, so it must not be able to set options.</summary>
    [Fact]
    public void ArgumentsAfterALinkAreNotOptions()
    {
        var options = Read("--player Ann velmora://match/17 --developer");
        Assert.Equal(("Ann", false, "velmora://match/17 --developer"), (options.player, options.isDeveloper, options.link));
    }

    [Theory]
    [InlineData("--player")]
    [InlineData("--developper")]
    [InlineData("gallery input/press input/press")]
    [InlineData("galery")]
    public void InvalidArgumentsAreReported(string line)
        => Assert.Contains(line.Split(' ')[^1], Assert.Throws<ArgumentException>(() => Read(line)).Message);

    private static StartOptions Read(string line) => StartOptions.Read(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
}
