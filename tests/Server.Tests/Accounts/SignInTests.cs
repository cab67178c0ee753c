using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.Accounts;

public sealed class SignInTests
{
    private long time;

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

    [Fact]
    public async Task ANameBelongsToWhoHasItsPassword()
    {
        using var server = new GameServer(new MemoryStore(), new Clock(() => time)) { wantsAccounts = true };
        var ann = await SignIn("Ann", "secret");
        Assert.True(ann.data!.isNew);
        Assert.Equal((ann.data.userId, false), await SignIn(" ann", "secret") is { data: { } again } ? (again.userId, again.isNew) : default);

        for (var i = 0; i < 10; i++) Assert.Equal("The password is wrong", (await SignIn("ann", "guess " + i)).error!.text);
        Assert.StartsWith("Too many", (await SignIn("ann", "secret")).error!.text);
        time += 60_000;
        Assert.Null((await SignIn("ann", "secret")).error);

        async Task<ResponseData<AuthResponseTO>> SignIn(string name, string password)
        {
            var request = new AuthTO { authType = (byte)AuthTO.AuthType.EMAIL, email = name, password = password };
            var answer = await server.Handle(Calls.SignIn.Authorize.path, null, JSON.Serialize(new RequestData<ModelTO>(request)));
            return JSON.Deserialize<ResponseData<AuthResponseTO>>(answer)!;
        }
    }
}
