using VL2.Online;

namespace Game.Tests.Links;

public class ShareLinkTests
{
    [Theory]
    [InlineData("velmora://match/17?on=castle:4670", LinkTarget.Match, 17, "http://castle:4670/")]
    [InlineData(" velmora://room/123456/?on=https://play.castle/velmora\n", LinkTarget.Room, 123456, "https://play.castle/velmora")]
    [InlineData("VELMORA://profile/5", LinkTarget.Profile, 5, null)]
    [InlineData("zv://invite?482913650193847562", LinkTarget.Invite, 482913650193847562, null)]
    [InlineData("zv://replay?3000000000", LinkTarget.Match, 3000000000, null)]
    public void ValidLinksAreParsed(string text, LinkTarget target, long id, string? server)
    {
        var link = ShareLink.Read(text)!;
        Assert.Equal((target, id, server), (link.target, link.id, link.server?.AbsoluteUri));
        Assert.Equal(link, ShareLink.Read($"{link}"));
    }

    [Theory]
    [InlineData("velmora://shop/17")]
    [InlineData("velmora://match/17/../../etc")]
    [InlineData("velmora://match/99999999999999999999")]
    [InlineData("velmora://match/17?on=file:///etc/passwd")]
    [InlineData("velmora://match/17?on=castle@elsewhere")]
    [InlineData("velmora://match/17?on=HERE")] // the game's internal name for the player's own server
    [InlineData("velmora://match/17 --developer")]
    [InlineData("http://match/17")]
    [InlineData("zv://replay?1?2")]
    public void InvalidLinksAreRejected(string text) => Assert.Null(ShareLink.Read(text));

    [Theory]
    [InlineData("castle.org:4670", "castle.org:4670")]
    [InlineData("замок.рф:4670", "замок.рф:4670")]
    [InlineData("\u0441astle.org:4670", "xn--astle-0ye.org:4670")] // the first letter is Cyrillic
    public void OnlyLookalikeServerNamesAreShownAsPunycode(string address, string shown)
        => Assert.Equal(shown, ChosenServer.Describe(ChosenServer.Read(address)!));

    /// <summary>Without encryption anyone on the way could read the secret that opens the player's account.</summary>
    [Fact]
    public void LinkDoesntDowngradeKnownHttpsServer()
    {
        ChosenServer.address = new("https://castle");
        var link = ShareLink.Read("velmora://match/17?on=http://castle")!;
        ChosenServer.address = null;
        Assert.Equal(new Uri("https://castle"), link.server);
    }

    [Theory]
    [InlineData("velmora://match/17?on=castle:4670", "17")]
    [InlineData("zv://replay?0042", "42")]
    [InlineData("look: #0042!", "42")]
    [InlineData("the best one", "")]
    public void MatchIdIsFoundInPastedText(string text, string number) => Assert.Equal(number, ShareLink.ParseMatchId(text));
}
