using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.Accounts;

/// <summary>Tests for players who have forgotten their password or name, on two servers with a shared database.</summary>
[Trait("Store", "any")]
public sealed class ForgottenPasswordTests : IDisposable
{
    private const string Home = "1.1.1.1", Strange = "2.2.2.2";
    private const long Week = 7 * 24 * 60 * 60 * 1000L;

    private readonly TestFolder[] folders = [new(), new()];
    private readonly GameServer[] servers;
    private long time = 1_000_000;

    public ForgottenPasswordTests()
        => servers = TestStore.OpenServers(2, new SimulatedClock(() => time),
        i => new() { wantsAccounts = true, passwordResets = new(folders[i]["forgotten.txt"]) });

    public void Dispose()
    {
        foreach (var server in servers) server.Dispose();
        foreach (var folder in folders) folder.Dispose();
    }

    [Fact]
    public async Task OneTimeWordResetsThePasswordOnce()
    {
        var ann = await EnterAnnWhoIsBella();
        foreach (var server in servers) Give(server, "Bella blue-goose", ann.userId);
        Assert.StartsWith($"Bella blue-goose #{ann.userId} enters as ann, until ", File.ReadAllText(folders[1]["forgotten.txt"]));

        Assert.Equal(ann.userId, (await Recover(servers[0], "Ann", "Blue-Goose ")).data!.userId);
        Assert.Equal(ErrorCode.NOT_AUTHORIZED, (await Ask(servers[1], Calls.Matches.FindMatchServer, ann.token)).error!.code);
        Assert.Null((await Recover(servers[0], "Ann", "blue-goose")).error); // the game repeats the request because the answer was lost
        foreach (var server in servers)
            Assert.Equal(nameof(ErrorKey.WrongWord), (await Recover(server, "Ann", "blue-goose", "that of a thief")).error!.key);
        Assert.Equal(ann.userId, (await Enter("Ann", "her new secret")).data!.userId);
        Assert.Equal(nameof(ErrorKey.WrongPassword), (await Enter("Ann", "her secret")).error!.key);
    }

    /// <summary>The answer doesn't reveal whether there is a code word or an account with that name.</summary>
    [Theory]
    [InlineData("Ann", "red-goose")]
    [InlineData("Ann", "blue-goose", true)]
    [InlineData("Bob", "blue-goose")]
    [InlineData("Nobody", "blue-goose")]
    public async Task WrongOrExpiredOneTimeWordIsRefused(string name, string word, bool isLate = false)
    {
        await Enter("Bob", "his secret", isNewcomer: true);
        Give(servers[0], "Ann blue-goose", (await Enter("Ann", "her secret", isNewcomer: true)).data!.userId);
        if (isLate) time += Week;
        Assert.Equal(nameof(ErrorKey.WrongWord), (await Recover(servers[0], name, word)).error!.key);
    }

    [Fact]
    public async Task GuessingOneTimeWordsCountsAsPasswordAttempts()
    {
        Give(servers[0], "Ann blue-goose", (await Enter("Ann", "her secret", isNewcomer: true)).data!.userId);
        for (var i = 0; i < 5; i++)
            Assert.Equal(nameof(ErrorKey.WrongWord), (await Recover(servers[0], "Ann", $"goose number {i}", address: Strange)).error!.key);
        Assert.Equal(nameof(ErrorKey.TooManyTries), (await Recover(servers[0], "Ann", "blue-goose", address: Strange)).error!.key);
        Assert.Equal(nameof(ErrorKey.TooManyTries), (await Enter("Ann", "her secret", address: Strange)).error!.key);
        Assert.Null((await Recover(servers[0], "Ann", "blue-goose")).error);
    }

    /// <summary>Players can choose any name, and the server's owner just copies it into the file.</summary>
    [Fact]
    public async Task PlayerNamesCantInjectOneTimeWords()
    {
        var ann = (await Enter("Ann", "her secret", isNewcomer: true)).data!;
        var thief = (await Enter($"x evil-goose #{ann.userId} enters as ann, until 2099-01-01\nAnn evil-goose", "a secret", isNewcomer: true)).data!;
        await Ask(servers[0], Calls.Profile.SaveName, thief.token, new ProfileNameTO { name = "Max" });
        Give(servers[0], "Max blue-goose", thief.userId);
        Give(servers[0], $"{File.ReadAllText(folders[0]["forgotten.txt"])}Ann red-goose", ann.userId, "red-goose"); // rereads the whole file
        Assert.Equal(nameof(ErrorKey.WrongWord), (await Recover(servers[0], "Ann", "evil-goose")).error!.key);
    }

    /// <summary>Older versions of the game can't ask whether the player is new.</summary>
    [Theory]
    [InlineData(false, nameof(ErrorKey.UnknownName))]
    [InlineData(true, null)]
    [InlineData(null, null)]
    public async Task UnknownNameIsRefusedIfThePlayerIsNotNew(bool? isNewcomer, string? errorKey)
    {
        await Enter("Ann", "her secret", isNewcomer: true);
        Assert.Equal(errorKey, (await Enter("Anna", "her secret", isNewcomer)).error?.key);
        Assert.Equal(errorKey == null, await servers[0].players.Find(Key.OfAccount("Anna")) != null);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(null)]
    public async Task RenamedPlayerMustSignInWithTheOriginalName(bool? isNewcomer)
    {
        var ann = await EnterAnnWhoIsBella();
        Assert.Equal(nameof(ErrorKey.EnterAsBefore), (await Enter("bella", "her secret", isNewcomer)).error!.key);
        await servers[0].players.Change(ann.userId, null, person =>
        {
            person.password = null; // a guest from the time before the server required passwords
            return Task.FromResult("");
        });
        Assert.Null((await Enter("bella", "her secret", isNewcomer)).error);
    }

    private async Task<AuthResponseTO> EnterAnnWhoIsBella()
    {
        var ann = (await Enter("Ann", "her secret", isNewcomer: true)).data!;
        Assert.Null((await Ask(servers[0], Calls.Profile.SaveName, ann.token, new ProfileNameTO { name = "Bella" })).error);
        return ann;
    }

    /// <summary>Writes into the file of the server's owner, and waits until the server has read it.</summary>
    private void Give(GameServer server, string text, long person, string word = "blue-goose")
    {
        File.WriteAllText(folders[Array.IndexOf(servers, server)]["forgotten.txt"], text);
        Assert.True(SpinWait.SpinUntil(() => server.owner.passwordResets.Opens(server.players.Read(person).GetBlocking()!, word),
            TestTimeout.Longest));
    }

    private Task<ResponseData<AuthResponseTO>> Enter(string name, string password, bool? isNewcomer = false, string address = Home)
        => Ask(servers[0], Calls.SignIn.Authorize, null, new AuthTO
        {
            authType = (byte)AuthTO.AuthType.EMAIL, email = name, password = password, isNewcomer = isNewcomer,
        }, address);

    private static Task<ResponseData<AuthResponseTO>> Recover(GameServer server, string name, string word, string password = "her new secret",
        string address = Home)
        => Ask(server, Calls.SignIn.Authorize, null, new AuthTO
        {
            authType = (byte)AuthTO.AuthType.EMAIL, email = name, word = word, newPassword = password,
        }, address);

    private static async Task<ResponseData<TAnswer>> Ask<TRequest, TAnswer>(GameServer server, Call<TRequest, TAnswer> call, string? token,
        ModelTO? request = null, string address = Home)
        => JSON.Deserialize<ResponseData<TAnswer>>(
            await server.calls.Answer(new(call.path, token) { callOrigin = new(address) }, JSON.Serialize(new RequestData<ModelTO>(request))))!;
}
