using KX.Engine;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.Accounts;

public sealed class SignInTests
{
    [Fact]
    public void PlayerIsFoundByTheirToken()
    {
        var player = new Player();
        Assert.Equal(player.id, player.server.players.Find(Key.OfToken(player.token)).GetBlocking());
    }

    [Fact]
    public void AGuestIsKnownByTheirSecret()
    {
        var first = new Player(secret: "0123456789abcdef0123456789abcdef");
        Assert.Equal(first.id, new Player(first.server, "0123456789abcdef0123456789abcdef").id);
        Assert.NotEqual(first.id, new Player(first.server).id);
    }

    /// <summary>Each guest uses disk space for ever.</summary>
    [Theory]
    [InlineData("10.0.0.7", false)]
    [InlineData("10.0.0.8", true)]
    [InlineData("127.0.0.1", true)]
    public async Task NewGuestsPerAddressAreLimited(string address, bool canOthersCome)
    {
        const string Known = "0123456789abcdef0123456789abcdef";
        var server = new Player(secret: Known).server;
        for (var i = 0; i < 100; i++) server.guard.passwordAttempts.CountNewAccount("10.0.0.7");
        Assert.True(await Enter(Known));
        Assert.Equal(canOthersCome, await Enter(Guid.NewGuid().ToString()));

        async Task<bool> Enter(string secret)
        {
            var text = JSON.Serialize(new RequestData<AuthTO>(new() { guid = secret }));
            var answer = await server.calls.Answer(new(Calls.SignIn.Authorize.path) { callOrigin = new(address) }, text);
            return JSON.Deserialize<ResponseData<AuthResponseTO>>(answer)!.error == null;
        }
    }

    [Fact]
    public void OutdatedGameIsToldToUpgrade()
        => Assert.Equal(ErrorCode.NEED_CLIENT_UPGRADE, new Player().Fail(Calls.SignIn.Authorize, new AuthTO { api = Constants.API_LEVEL - 1 }));

    [Fact]
    public void CompatibleOlderGameIsToldOfTheNewVersion()
        => Assert.Equal($"{ProductInfo.Release}", new Player().Call(Calls.Profile.Get, new()).versionAvailable);
}
