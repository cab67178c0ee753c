using Server.Tests.Battles;
using VL2.ServerApi;

namespace Server.Tests;

[Trait("Store", "any")]
public sealed class CallDispatcherTests
{
    [Fact]
    public void UnknownCallIsAnsweredWithNotImplemented() => Assert.Equal(ErrorCode.NOT_IMPLEMENTED, new Player().Fail(new Call<ModelTO, ModelTO>("v/nothing/here")));

    [Fact]
    public async Task UnknownTokenIsRefused()
    {
        var answer = await new Player().server.calls.Answer(new(Calls.Profile.Get.path, new Player().token), """{"i":-1,"data":{"updateMask":0}}""");
        Assert.Equal(ErrorCode.NOT_AUTHORIZED, JSON.Deserialize<ResponseData<ModelTO>>(answer)!.error!.code);
    }

    /// <summary>
    /// While the server is frozen, a call waits for others of the same player. Meanwhile its caller has repeated it on another server.
    /// </summary>
    [Theory]
    [InlineData(25, null)]
    [InlineData(35, ErrorCode.TIMEOUT)]
    public async Task OutdatedCallsAreNotExecuted(int seconds, ErrorCode? refusal)
    {
        var time = new ManualTime();
        using var server = new GameServer(TestStore.Open(), time);
        var (player, others) = (new Player(server), new TaskCompletionSource<string>());
        var earlier = server.players.Change(player.id, null, _ => others.Task);
        var call = server.calls.Answer(new(Calls.Profile.SetSharedData.path, player.token), """{"data":{"data":"{\"c\":2}"}}""");
        time.Pass(seconds);
        others.SetResult("");
        await earlier;
        Assert.Equal(refusal, JSON.Deserialize<ResponseData<ModelTO>>(await call)!.error?.code);
        Assert.Equal(refusal == null, player.Call(Calls.Profile.Get, new ProfileRequestTO()).sharedData != "");
    }
}
