using Server.People;
using VL2.ServerApi;

namespace Server.Tests.Accounts;

public sealed class SignInTests
{
    [Fact]
    public void TheServerKnowsEverybodyByTheirToken()
    {
        var player = new Player();
        Assert.Equal(player.id, player.server.people.Find(Key.OfToken(player.token)));
    }

    [Fact]
    public void AGuestIsKnownByTheirSecret()
    {
        var first = new Player(secret: "0123456789abcdef0123456789abcdef");
        Assert.Equal(first.id, new Player(first.server, "0123456789abcdef0123456789abcdef").id);
        Assert.NotEqual(first.id, new Player(first.server).id);
    }

    [Fact]
    public void AGameOfAnotherTimeHearsWhichVersionItNeeds()
        => Assert.Equal(ErrorCode.NEED_CLIENT_UPGRADE, new Player().Fail(Calls.SignIn.Authorize, new AuthTO { api = Constants.API_LEVEL - 1 }));
}
