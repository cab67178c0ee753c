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
        this.server = server ?? new GameServer(TestStore.Open(), records: SeededMatch.records);
        var answer = Call(Calls.SignIn.Authorize, new AuthTO { guid = secret ?? Guid.NewGuid().ToString() });
        (token, id) = (answer.token!, answer.userId);
    }

    private Player(GameServer server, Player same) => (this.server, token, id) = (server, same.token, same.id);

    /// <summary>The same person, whose calls reach another server.</summary>
    public Player At(GameServer other) => new(other, this);

    /// <summary>What the server answers when all goes well.</summary>
    public TAnswer Call<TRequest, TAnswer>(Call<TRequest, TAnswer> call, TRequest? request = null, string? press = null)
        where TRequest : ModelTO?
    {
        var answer = Ask<TAnswer>(call.path, request, press);
        Assert.Null(answer.error);
        return answer.data!;
    }

    /// <summary>Calls the server without looking at the answer, which may be no refusal.</summary>
    public void Do(Call call, ModelTO? request = null) => Assert.Null(Ask<ModelTO>(call.path, request, null).error);

    /// <summary>Why the server refuses something.</summary>
    public ErrorCode Fail(Call call, ModelTO? request = null) => Ask(call, request)!.Value;

    /// <summary>Why the server refuses something; null if it doesn't.</summary>
    public ErrorCode? Ask(Call call, ModelTO? request = null) => Ask<ModelTO>(call.path, request, null).error?.code;

    private ResponseData<TAnswer> Ask<TAnswer>(string path, ModelTO? request, string? press)
        => JSON.Deserialize<ResponseData<TAnswer>>(
            server.calls.Answer(new(path, token) { press = press }, JSON.Serialize(new RequestData<ModelTO>(request))).GetAwaiter().GetResult())!;
}
