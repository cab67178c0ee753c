using Server.Store;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using VL2.ServerApi;

namespace Server.Tests.Accounts;

/// <summary>With a code somebody signs in from another machine at the same server.</summary>
public sealed class MovingTests
{
    private const string NewSecret = "fedcba9876543210fedcba9876543210";

    private readonly Life ann = new();

    private GameServer server => ann.player.server;

    /// <summary>Who copies the code from a screen may write small letters, or Russian ones.</summary>
    [Fact]
    public async Task WhoHasTheCodeIsThatPersonFromThenOn()
    {
        string code;
        do code = GetCode();
        while (!code.Contains('0') || !code.Contains('K'));
        var stranger = new Player(server);
        var found = await Try(stranger, $" {code[..3]}-{code[3..]}".Replace('0', 'o').Replace('K', 'к').ToLowerInvariant());
        Assert.Equal(ann.player.id, Assert.Single(found.profiles!).userId);

        var take = new CompleteTransferResponseTO { code = found.ticket, guid = NewSecret };
        stranger.Do(Calls.Moving.Complete, take);
        stranger.Do(Calls.Moving.Complete, take); // the answer was lost
        Assert.Equal(ann.player.id, new Player(server, NewSecret).id);
        Assert.NotNull(ann.profile); // on the old machine they go on as well
    }

    [Fact]
    public async Task OnlyTheLatestCodeHoldsAndNotForLong()
    {
        var (first, second) = (GetCode(), GetCode());
        Assert.Empty((await Try(new Player(server), first)).profiles!);
        var found = await Try(new Player(server), second);
        Assert.Single(found.profiles!);
        Assert.Equal(ErrorCode.VALIDATION, ann.player.Fail(Calls.Moving.Preview, new PrepareConnectByPinRequestTO { code = second }));

        ann.now += Constants.PinLifetime * 1000;
        Assert.Empty((await Try(new Player(server), second)).profiles!);
        Assert.Equal(ErrorCode.NOT_FOUND, ann.player.Fail(Calls.Moving.Complete, new CompleteTransferResponseTO { code = found.ticket, guid = NewSecret }));
    }

    /// <summary>Not even the right code helps after that, until the next day.</summary>
    [Fact]
    public async Task NobodyCanGuessForLong()
    {
        var guesser = new Player(server);
        foreach (var left in new[] { 2, 1, 0 }) Assert.Equal(left, (await Try(guesser, "------")).triesLeft);
        Assert.Empty((await Try(guesser, GetCode())).profiles!);

        // new guests cost nothing, but they come from the same address
        for (var i = 0; i < 9; i++) Assert.Empty((await Try(new Player(server), "------")).profiles!);
        Assert.Empty((await Try(new Player(server), GetCode())).profiles!);
        Assert.Single((await Try(new Player(server), GetCode(), "10.0.0.8")).profiles!);

        ann.PassDays(1);
        Assert.Single((await Try(guesser, GetCode())).profiles!);
    }

    /// <summary>Else whoever has made themselves rich at home would bring it along.</summary>
    [Fact]
    public void AServerForManyNeitherTakesPeopleInNorGivesThemAway()
    {
        var code = GetCode();
        const string Elsewhere = "http://127.0.0.1:1";
        Assert.Equal(ErrorCode.NOT_AVAILABLE, ann.player.Fail(Calls.Moving.Preview, new PrepareConnectByPinRequestTO { code = code, server = Elsewhere }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, ann.player.Fail(Calls.Moving.Complete, new CompleteTransferResponseTO { code = code, server = Elsewhere, guid = NewSecret }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, ann.player.Fail(Calls.Moving.Look, new PrepareConnectByPinRequestTO { code = code }));
        Assert.Equal(ErrorCode.NOT_FOUND, ann.player.Fail(Calls.Moving.Take, new CompleteTransferResponseTO { code = server.codes.Find(code)!.ticket }));
    }

    /// <summary>A friend who plays there could otherwise send it to any address in the house.</summary>
    [Fact]
    public async Task FriendsCannotSendTheOwnersServerToOthers()
    {
        var home = new GameServer(new MemoryStore(), records: SeededMatch.records) { isHome = true };
        var friend = new Player(home);
        var text = JSON.Serialize(new RequestData<ModelTO>(new PrepareConnectByPinRequestTO { code = "A", server = "http://127.0.0.1:1" }));
        foreach (var (address, refusal) in new[] { ("192.168.1.7", "StaysOnServer"), ("127.0.0.1", "NobodyThere") })
            Assert.Equal(refusal, JSON.Deserialize<ResponseData<ModelTO>>(await home.Handle(Calls.Moving.Preview.path, friend.token, text, visitor: new(address)))!.error!.key);
    }

    private string GetCode() => ann.player.Call(Calls.Moving.GetCode).code!;

    private static async Task<ProfileLinkResponseTO> Try(Player player, string code, string address = "10.0.0.7")
    {
        var text = JSON.Serialize(new RequestData<ModelTO>(new PrepareConnectByPinRequestTO { code = code }));
        var answer = await player.server.Handle(Calls.Moving.Preview.path, player.token, text, visitor: new(address));
        return JSON.Deserialize<ResponseData<ProfileLinkResponseTO>>(answer)!.data!;
    }
}
