using Server.Tests.Battles.Played;
using VL2.ServerApi;

namespace Server.Tests;

/// <summary>A player on a server in the same process. Requests and answers are serialised as over the network.</summary>
internal sealed class Player
{
    public readonly GameServer server;
    public readonly string token;
    public readonly long id;

    /// <param name="secret">The same secret signs in as the same player.</param>
    public Player(GameServer? server = null, string? secret = null)
    {
        this.server = server ?? new GameServer(TestStore.Open(), records: SeededMatch.records);
        var answer = Call(Calls.SignIn.Authorize, new AuthTO { guid = secret ?? Guid.NewGuid().ToString() });
        (token, id) = (answer.token!, answer.userId);
    }

    private Player(GameServer server, Player same) => (this.server, token, id) = (server, same.token, same.id);

    /// <summary>The same player, whose calls reach another server.</summary>
    public Player At(GameServer other) => new(other, this);

    /// <summary>Calls the server and returns the answer, which must not be an error.</summary>
    public TAnswer Call<TRequest, TAnswer>(Call<TRequest, TAnswer> call, TRequest? request = null, string? idempotencyKey = null)
        where TRequest : ModelTO?
    {
        var answer = Ask<TAnswer>(call.path, request, idempotencyKey);
        Assert.Null(answer.error);
        return answer.data!;
    }

    /// <summary>Calls the server, which must not refuse, and ignores the rest of the answer.</summary>
    public void Do(Call call, ModelTO? request = null) => Assert.Null(Ask<ModelTO>(call.path, request, null).error);

    /// <summary>The error with which the server refuses a call.</summary>
    public ErrorCode Fail(Call call, ModelTO? request = null) => Ask(call, request)!.Value;

    /// <summary>The error with which the server refuses a call; null if it doesn't.</summary>
    public ErrorCode? Ask(Call call, ModelTO? request = null) => Ask<ModelTO>(call.path, request, null).error?.code;

    private ResponseData<TAnswer> Ask<TAnswer>(string path, ModelTO? request, string? idempotencyKey)
        => JSON.Deserialize<ResponseData<TAnswer>>(
            server.calls.Answer(new(path, token) { idempotencyKey = idempotencyKey }, JSON.Serialize(new RequestData<ModelTO>(request))).GetAwaiter()
            .GetResult())!;
}
