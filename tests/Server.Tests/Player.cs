using Server.Store;
using Server.Tests.Battles.Played;
using VL2.ServerApi;

namespace Server.Tests;

/// <summary>Somebody who plays on a server in the same process. Calls go the whole way, through their texts.</summary>
internal sealed class Player
{
    public readonly GameServer server;
    public readonly string token;
    public readonly long id;

    /// <param name="secret">Whoever has the same secret is the same person.</param>
    public Player(GameServer? server = null, string? secret = null)
    {
        this.server = server ?? new GameServer(new MemoryStore(), records: SeededMatch.records);
        var answer = Call<AuthResponseTO>("v/profile/auth", new AuthTO { guid = secret ?? Guid.NewGuid().ToString() });
        (token, id) = (answer.token!, answer.userId);
    }

    /// <summary>What the server answers when all goes well.</summary>
    public TAnswer Call<TAnswer>(string path, ModelTO? request = null, string? press = null)
    {
        var answer = Ask<TAnswer>(path, request, press);
        Assert.Null(answer.error);
        return answer.data!;
    }

    /// <summary>Why the server refuses something.</summary>
    public ErrorCode Fail(string path, ModelTO? request = null) => Ask<ModelTO>(path, request, null).error!.code;

    private ResponseData<TAnswer> Ask<TAnswer>(string path, ModelTO? request, string? press)
        => JSON.Deserialize<ResponseData<TAnswer>>(
            server.Handle(path, token, JSON.Serialize(new RequestData<ModelTO>(request)), press).GetAwaiter().GetResult())!;
}
