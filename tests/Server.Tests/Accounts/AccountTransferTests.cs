using KX.Engine;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using VL2.ServerApi;

namespace Server.Tests.Accounts;

/// <summary>A player signs in from another machine to the same server, with a code.</summary>
public sealed class AccountTransferTests
{
    private const string NewSecret = "fedcba9876543210fedcba9876543210", School = "10.0.0.7";

    private readonly PlayerSimulation ann = new();

    private GameServer server => ann.player.server;

    /// <summary>Players who copy the code from a screen may type lower-case or Russian letters.</summary>
    [Fact]
    public async Task ATransferCodeSignsInToTheAccount()
    {
        string code;
        do code = GetCode();
        while (!code.Contains('0') || !code.Contains('K'));
        var stranger = new Player(server);
        var found = await Try(stranger, $" {code[..3]}-{code[3..]}".Replace('0', 'o').Replace('K', 'к').ToLowerInvariant());
        Assert.Equal(ann.player.id, Assert.Single(found.profiles!).userId);

        var take = new CompleteTransferResponseTO { code = found.ticket, guid = NewSecret };
        stranger.Do(Calls.Transfers.Complete, take);
        stranger.Do(Calls.Transfers.Complete, take); // repeated because the answer was lost
        Assert.Equal(ErrorCode.NOT_FOUND, new Player(server).Fail(Calls.Transfers.Complete, // the code was visible on a screen
            new CompleteTransferResponseTO { code = found.ticket, guid = $"{NewSecret}3" }));
        Assert.Empty((await Try(new Player(server), code)).profiles!);
        Assert.Equal(ann.player.id, new Player(server, NewSecret).id);
        Assert.NotNull(ann.profile); // the old machine still works, too
    }

    /// <summary>When another account replaces the one on a machine, the old account could never be found again.</summary>
    [Fact]
    public async Task AnAccountIsDeletedWithItsLastMachine()
    {
        const string OldSecret = "0123456789abcdef0123456789abcdef";
        var old = new Player(server, OldSecret);
        var found = await Try(ann.player, old.Call(Calls.Transfers.GetCode).code!);
        ann.player.Do(Calls.Transfers.Complete, new CompleteTransferResponseTO { code = found.ticket, guid = NewSecret });

        // repeated because the first answer was lost
        for (var i = 0; i < 2; i++) old.Do(Calls.Profile.Delete, new DeleteAccountTO { guid = OldSecret });
        Assert.NotEqual(old.id, new Player(server, OldSecret).id);
        Assert.Equal(old.id, new Player(server, NewSecret).id);

        old.Do(Calls.Profile.Delete, new DeleteAccountTO { guid = NewSecret });
        Assert.NotEqual(old.id, new Player(server, NewSecret).id);
    }

    [Fact]
    public async Task OnlyTheLatestTransferCodeIsValidAndItExpires()
    {
        var (first, second) = (GetCode(), GetCode());
        Assert.Empty((await Try(new Player(server), first)).profiles!);
        var found = await Try(new Player(server), second);
        Assert.Single(found.profiles!);
        Assert.Equal(ErrorCode.VALIDATION, ann.player.Fail(Calls.Transfers.Preview, new PrepareConnectByPinRequestTO { code = second }));

        ann.now += Constants.PinLifetime * 1000;
        Assert.Empty((await Try(new Player(server), second)).profiles!);
        Assert.Equal(ErrorCode.NOT_FOUND,
            ann.player.Fail(Calls.Transfers.Complete, new CompleteTransferResponseTO { code = found.ticket, guid = NewSecret }));
    }

    /// <summary>The server inside a game is reachable from the network as long as a code is valid.</summary>
    [Fact]
    public void SettingTheClockBackDoesNotExtendATransferCode()
    {
        GetCode();
        Assert.True(server.guard.codes.keepServerOpen);
        ann.now -= 24 * 60 * 60 * 1000;
        Assert.False(server.guard.codes.keepServerOpen);
    }

    /// <summary>Otherwise the other machine would create a new account for a player who wanted to be deleted.</summary>
    [Fact]
    public async Task ADeletedAccountCantBeTransferred()
    {
        var code = GetCode();
        ann.player.Do(Calls.Profile.Delete);
        Assert.Empty((await Try(new Player(server), code)).profiles!);
    }

    /// <summary>After some wrong codes not even the right one works until the next day. Others at the same address only wait for a moment.</summary>
    [Fact]
    public async Task WrongTransferCodesBlockThePlayerUntilTheNextDay()
    {
        var guesser = new Player(server);
        Assert.Equal(3, (await Try(guesser, GetCode())).triesLeft); // a right code doesn't use up a try
        foreach (var left in new[] { 2, 1, 0 }) Assert.Equal(left, (await Try(guesser, "------")).triesLeft);
        for (var i = 0; i < 100; i++) Assert.Empty((await Try(guesser, GetCode())).profiles!);

        // new guests cost nothing, but they come from the same address
        var guest = guesser;
        for (var i = 3; i < 30; i++) Assert.Empty((await Try(i % 3 == 0 ? guest = new(server) : guest, "------")).profiles!);
        var classmate = new Player(server);
        Assert.Equal(nameof(ErrorKey.TooManyTries), (await Ask(classmate, Calls.Transfers.Preview, new() { code = GetCode() }, School)).error!.key);
        Assert.Single((await Try(classmate, GetCode(), "10.0.0.8")).profiles!);
        ann.now += 60_000;
        Assert.Single((await Try(classmate, GetCode())).profiles!);

        Assert.Empty((await Try(guesser, GetCode())).profiles!);
        ann.PassDays(1);
        Assert.Single((await Try(guesser, GetCode())).profiles!);
    }

    /// <summary>Otherwise players could bring along what they have given themselves on their own server.</summary>
    [Fact]
    public void SharedServerRefusesTransfersWithOtherServers()
    {
        var code = GetCode();
        const string Elsewhere = "http://127.0.0.1:1";
        Assert.Equal(ErrorCode.NOT_AVAILABLE,
            ann.player.Fail(Calls.Transfers.Preview, new PrepareConnectByPinRequestTO { code = code, server = Elsewhere }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE,
            ann.player.Fail(Calls.Transfers.Complete, new CompleteTransferResponseTO { code = code, server = Elsewhere, guid = NewSecret }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, ann.player.Fail(Calls.Transfers.FindAccount, new PrepareConnectByPinRequestTO { code = code }));
        var ticket = server.guard.codes.Find(code)!.ticket;
        Assert.Equal(ErrorCode.NOT_FOUND, ann.player.Fail(Calls.Transfers.Take, new CompleteTransferResponseTO { code = ticket }));
    }

    /// <summary>Otherwise friends could send the server to any address in the home network, and keep it reachable for ever.</summary>
    [Fact]
    public async Task HomeServerAllowsTransfersOnlyFromItsOwnMachine()
    {
        var friend = new Player(new GameServer(TestStore.Open(), records: SeededMatch.records, owner: new() { isHome = true }));
        const string Outside = "192.168.1.7", Here = "127.0.0.1";
        var elsewhere = new PrepareConnectByPinRequestTO { code = "A", server = "http://127.0.0.1:1" };
        Assert.Equal("StaysOnServer", (await Ask(friend, Calls.Transfers.Preview, elsewhere, Outside)).error!.key);
        Assert.Equal("NobodyThere", (await Ask(friend, Calls.Transfers.Preview, elsewhere, Here)).error!.key);

        await Ask(friend, Calls.Transfers.GetCode, null!, Outside);
        Assert.False(friend.server.awaitsTransfer);
        await Ask(friend, Calls.Transfers.GetCode, null!, Here);
        Assert.True(friend.server.awaitsTransfer);
    }

    /// <summary>A code can be entered without signing in, so tries are counted for each address.</summary>
    [Fact]
    public async Task TransferCodeGuessesAreLimitedPerAddress()
    {
        var owner = new Player(new GameServer(TestStore.Open(), records: SeededMatch.records, owner: new() { isHome = true }));
        var code = owner.Call(Calls.Transfers.GetCode).code;
        foreach (var left in new[] { 2, 1, 0 }) Assert.Equal(left, (await Look("------", "192.168.1.7")).triesLeft);
        Assert.Null((await Look(code, "192.168.1.7")).ticket);
        Assert.NotNull((await Look(code, "192.168.1.8")).ticket);

        async Task<ProfileLinkResponseTO> Look(string? text, string address)
            => (await Ask(owner, Calls.Transfers.FindAccount, Describe(text), address)).data!;
    }

    /// <summary>An older release would drop what it doesn't know, even if both games have the same version.</summary>
    [Fact]
    public async Task TransferToAnOlderReleaseIsRefused()
    {
        var owner = new Player(new GameServer(TestStore.Open(), records: SeededMatch.records, owner: new() { isHome = true }));
        var older = Describe(owner.Call(Calls.Transfers.GetCode).code);
        older.release--;
        Assert.Equal(ErrorCode.NEED_CLIENT_UPGRADE, (await Ask(owner, Calls.Transfers.FindAccount, older, School)).error!.code);
    }

    /// <summary>If a code worked twice, anyone else who has seen it could deactivate its owner's account here.</summary>
    [Fact]
    public void ATransferCodeWorksOnce()
    {
        var owner = new Player(new GameServer(TestStore.Open(), records: SeededMatch.records, owner: new() { isHome = true }));
        var code = owner.server.guard.codes.Find(owner.Call(Calls.Transfers.GetCode).code!)!.ticket;
        var wish = new CompleteTransferResponseTO { code = code, guid = NewSecret };
        owner.Do(Calls.Transfers.Complete, wish);
        Assert.Equal(ErrorCode.NOT_FOUND, owner.Fail(Calls.Transfers.Take, wish));
    }

    /// <summary>What the server of another machine asks when a code was entered there.</summary>
    private static PrepareConnectByPinRequestTO Describe(string? code)
        => new() { code = code, version = $"{ProductInfo.VERSION}", release = ProductInfo.ReleaseNumber };

    private string GetCode() => ann.player.Call(Calls.Transfers.GetCode).code!;

    private static async Task<ProfileLinkResponseTO> Try(Player player, string code, string address = School)
        => (await Ask(player, Calls.Transfers.Preview, new() { code = code }, address)).data!;

    private static async Task<ResponseData<TAnswer>> Ask<TRequest, TAnswer>(Player player, Call<TRequest, TAnswer> call, TRequest request,
        string address)
        where TRequest : ModelTO
    {
        var text = JSON.Serialize(new RequestData<ModelTO>(request));
        var answer = await player.server.calls.Answer(new(call.path, player.token) { callOrigin = new(address) }, text);
        return JSON.Deserialize<ResponseData<TAnswer>>(answer)!;
    }
}
