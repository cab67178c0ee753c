using VL2.ServerApi;

namespace Server.Tests;

[Trait("Store", "any")]
public sealed class CallDeskTests
{
    [Fact]
    public void AnUnknownCallIsNamedSo() => Assert.Equal(ErrorCode.NOT_IMPLEMENTED, new Player().Fail(new Call<ModelTO, ModelTO>("v/nothing/here")));

    [Fact]
    public async Task NobodyIsAnsweredWithAForeignToken()
    {
        var answer = await new Player().server.calls.Answer(new(Calls.Profile.Get.path, new Player().token), """{"i":-1,"data":{"updateMask":0}}""");
        Assert.Equal(ErrorCode.NOT_AUTHORIZED, JSON.Deserialize<ResponseData<ModelTO>>(answer)!.error!.code);
    }
}
