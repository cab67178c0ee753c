using System.Diagnostics;
using Server.Web;
using VL2.ServerApi;

namespace Server.Tests.Web;

/// <summary>Two machines, each with a server inside of its game.</summary>
public sealed class MovingHomeTests : IDisposable
{
    private const string OldSecret = "0123456789abcdef0123456789abcdef", NewSecret = "fedcba9876543210fedcba9876543210", LastSecret = "00112233445566778899aabbccddeeff";

    private readonly TestFolder folder = new(), otherFolder = new();
    private readonly HomeServer home, otherHome;

    public MovingHomeTests() => (home, otherHome) = (new(folder.path, port: 0), new(otherFolder.path, port: 0));

    public void Dispose()
    {
        home.Dispose();
        otherHome.Dispose();
        folder.Dispose();
        otherFolder.Dispose();
    }

    /// <summary>Others reach a machine by another address than it reaches itself.</summary>
    [Fact]
    public async Task SomebodyMovesWithAllTheyHaveAndCanComeBack()
    {
        var ann = new Guest("127.0.0.1", await home.port, OldSecret);
        var id = await ann.SignIn();
        await ann.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Ann" });
        await ann.Call(Calls.Profile.Remember, new BinDataTO { binData = "a knot" });
        var before = await ann.Call(Calls.Profile.Get, new ProfileRequestTO());

        var moved = await Move(ann, home, otherHome, NewSecret);
        Assert.Equal(id, await moved.SignIn());
        var after = await moved.Call(Calls.Profile.Get, new ProfileRequestTO());
        Assert.Equal((before.name, before.binData!.binData, JSON.Serialize(before.currencies)), (after.name, after.binData!.binData, JSON.Serialize(after.currencies)));
        Assert.Equal("Moved", (await ann.Ask(Calls.SignIn.Authorize, new AuthTO { guid = OldSecret })).error!.key);

        var back = await Move(moved, otherHome, home, LastSecret);
        Assert.Equal(id, await back.SignIn());
        // had nobody arrived, the other machine could say so
        Assert.Equal("Moved", (await moved.Ask(Calls.SignIn.Authorize, new AuthTO { guid = NewSecret })).error!.key);
        Assert.Equal(id, (await moved.Call(Calls.SignIn.Authorize, new AuthTO { guid = NewSecret, comesBack = true })).userId);
    }

    private static async Task<Guest> Move(Guest owner, HomeServer from, HomeServer to, string secret)
    {
        var stranger = new Guest("127.0.0.1", await to.port);
        await stranger.SignIn();
        var address = $"http://127.0.0.2:{await from.port}";
        Assert.Equal("NobodyThere", (await stranger.Ask(Calls.Moving.Preview, new() { code = "A", server = address })).error!.key);
        var code = (await owner.Call(Calls.Moving.GetCode, null!)).code;
        var found = await Repeat(() => stranger.Ask(Calls.Moving.Preview, new() { code = code, server = address }));
        Assert.Equal("Ann", Assert.Single(found.data!.profiles!).name);
        var take = new CompleteTransferResponseTO { code = found.data.ticket, server = address, guid = secret };
        Assert.Null((await stranger.Ask(Calls.Moving.Complete, take)).error);
        Assert.Null((await stranger.Ask(Calls.Moving.Complete, take)).error); // the answer was lost
        return new("127.0.0.1", await to.port, secret);
    }

    /// <summary>The door opens a moment after the code was made.</summary>
    private static async Task<ResponseData<T>> Repeat<T>(Func<Task<ResponseData<T>>> call)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            var answer = await call();
            if (answer.error == null || Stopwatch.GetElapsedTime(start) > Patience.Longest) return answer;
        }
    }
}
