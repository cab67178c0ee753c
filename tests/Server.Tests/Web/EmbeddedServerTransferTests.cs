using System.Diagnostics;
using Server.Web;
using VL2.ServerApi;

namespace Server.Tests.Web;

/// <summary>Two machines, each with a server inside its game.</summary>
public sealed class EmbeddedServerTransferTests : IDisposable
{
    private const string OldSecret = "0123456789abcdef0123456789abcdef", NewSecret = "fedcba9876543210fedcba9876543210",
        LastSecret = "00112233445566778899aabbccddeeff";

    private readonly TestFolder folder = new(), otherFolder = new();
    private readonly EmbeddedServer home, otherHome;

    public EmbeddedServerTransferTests() => (home, otherHome) = (new(folder.path, port: 0), new(otherFolder.path, port: 0));

    public void Dispose()
    {
        home.Dispose();
        otherHome.Dispose();
        folder.Dispose();
        otherFolder.Dispose();
    }

    /// <summary>Other machines use a different address than the machine itself.</summary>
    [Fact]
    public async Task AnAccountMovesToAnotherServerAndBack()
    {
        var ann = new Guest("127.0.0.1", await home.port, OldSecret);
        var id = await ann.SignIn();
        await ann.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Ann" });
        await ann.Call(Calls.Profile.SaveClientData, new BinDataTO { binData = "a knot" });
        var before = await ann.Call(Calls.Profile.Get, new ProfileRequestTO());

        var moved = await Move(ann, home, otherHome, NewSecret);
        Assert.Equal(id, await Repeat(moved.SignIn));
        var after = (await Ask(moved, Calls.Profile.Get, new())).data!;
        Assert.Equal((before.name, before.binData!.binData, JSON.Serialize(before.currencies)),
            (after.name, after.binData!.binData, JSON.Serialize(after.currencies)));
        Assert.Equal("Moved", (await Ask(ann, Calls.SignIn.Authorize, new() { guid = OldSecret })).error!.key);

        var back = await Move(moved, otherHome, home, LastSecret);
        Assert.Equal(id, await Repeat(back.SignIn));
        // if the player hadn't arrived, the other machine could tell
        Assert.Equal("Moved", (await Ask(moved, Calls.SignIn.Authorize, new() { guid = NewSecret })).error!.key);
        Assert.Equal(id, (await Ask(moved, Calls.SignIn.Authorize, new() { guid = NewSecret, comesBack = true })).data!.userId);
    }

    private static async Task<Guest> Move(Guest owner, EmbeddedServer from, EmbeddedServer to, string secret)
    {
        var stranger = new Guest("127.0.0.1", await to.port);
        await Repeat(stranger.SignIn);
        var address = $"http://127.0.0.2:{await from.port}";
        Assert.Equal("NobodyThere", (await Ask(stranger, Calls.Transfers.Preview, new() { code = "A", server = address })).error!.key);
        var code = (await Ask(owner, Calls.Transfers.GetCode, null!)).data!.code;
        ResponseData<ProfileLinkResponseTO> found;
        do found = await Ask(stranger, Calls.Transfers.Preview, new() { code = code, server = address });
        while (found.error?.key == "NobodyThere"); // the port is opened a moment later
        Assert.Equal("Ann", Assert.Single(found.data!.profiles!).name);
        var take = new CompleteTransferResponseTO { code = found.data.ticket, server = address, guid = secret };
        Assert.Null((await Ask(stranger, Calls.Transfers.Complete, take)).error);
        Assert.Null((await Ask(stranger, Calls.Transfers.Complete, take)).error); // repeated because the answer was lost
        return new("127.0.0.1", await to.port, secret);
    }

    private static Task<ResponseData<TAnswer>> Ask<TRequest, TAnswer>(Guest guest, Call<TRequest, TAnswer> call, TRequest request)
        where TRequest : ModelTO
        => Repeat(() => guest.Ask(call, request));

    /// <summary>Repeats a call, because the server can't be reached for a moment while its port is opened or closed.</summary>
    private static async Task<T> Repeat<T>(Func<Task<T>> call)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
            try
            {
                return await call();
            }
            catch (HttpRequestException) when (Stopwatch.GetElapsedTime(start) < TestTimeout.Longest)
            {
                await Task.Delay(50);
            }
    }
}
