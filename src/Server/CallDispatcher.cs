using KX.Engine;
using Server.Accounts;
using Server.Endpoints;
using Server.People;
using Server.Store;
using VL2.ServerApi;

namespace Server;

/// <summary>Handles the calls of clients: takes the text of a request, and returns the text of the answer.</summary>
public sealed class CallDispatcher
{
    /// <summary>For how many milliseconds a changing call can wait for its turn. Its client doesn't wait longer for the answer.</summary>
    private const long LongestWait = 30_000;

    /// <summary>
    /// The highest document version that a client can claim to know. Such claims can raise the document's version, which could overflow without this
    /// limit.
    /// </summary>
    private const int HighestVersion = 1_000_000_000;

    private readonly GameServer server;
    private readonly TokenCache tokens;

    /// <summary>The answer with all content that the owner has changed. It can be many MB, and is the same for everybody.</summary>
    private readonly Lazy<string> content;

    public CallDispatcher(GameServer server)
    {
        (this.server, tokens) = (server, new(server.players));
        content = new(() => Write(new(AnonymousCalls.GetContent(server), typeof(ContentResponseTO))));
        server.otherServers.Answer<HandedCall, string>(handed => Answer(handed.call, handed.text));
    }

    /// <param name="text">The JSON text of the request.</param>
    public Task<string> Answer(CallHeader call, string text)
        => Answer(call, maxLength => text.Length <= maxLength ? Task.FromResult(text) : throw TooLong(maxLength));

    /// <param name="read">Reads the text of the request. Its argument is the maximum length in bytes.</param>
    public async Task<string> Answer(CallHeader call, Func<int, Task<string>> read)
    {
        var start = server.clock.GetMonotonicTime();
        string? text = null;
        try
        {
            return await server.newerServerForwarder.Do(() => AnswerHere(call, start, Read), async newer =>
            {
                var handed = new HandedCall(call, await Read(EndpointTable.GetMaxRequestSize(call.path)));
                CheckWait(start);
                return await server.otherServers.Ask<HandedCall, string>(handed, newer.number);
            });
        }
        catch (Exception error)
        {
            return JSON.Serialize(Refuse(call, error));
        }

        async Task<string> Read(int maxLength) => text ??= await read(maxLength);
    }

    /// <summary>Whether an answer is the same string object for all clients, so that it takes memory only once.</summary>
    public bool IsShared(string answer) => content.IsValueCreated && ReferenceEquals(answer, content.Value);

    private async Task<string> AnswerHere(CallHeader call, long start, Func<int, Task<string>> read)
    {
        var endpoint = EndpointTable.Find(call.path) ?? throw new RefusedException(ErrorCode.NOT_IMPLEMENTED, "There is no such call");
        var person = endpoint.needsSignIn ? await Authenticate(call) : 0;
        var request = endpoint.ReadRequest(await read(endpoint.call.maxRequestSize));
        if (endpoint.needsSignIn) return await AnswerPerson(call, start, person, endpoint, request);
        return endpoint.call == Calls.SignIn.GetContent ? content.Value : Write(await endpoint.Answer(request, new(server, call.callOrigin)));
    }

    private async ValueTask<long> Authenticate(CallHeader call)
    {
        var id = await tokens.FindOwner(Key.OfToken(call.token)) ?? throw NotAuthorized();
        if (server.owner.removed.FindReason(id, server.players) is { } reason)
            throw new RefusedException(ErrorCode.BANNED, "The owner of this server has removed the player") { details = reason };
        await server.maintenance.CheckOpen(id);
        server.activePlayers.OnCall(id);
        return id;
    }

    private async Task<string> AnswerPerson(CallHeader call, long start, long id, Endpoint endpoint, object? request)
    {
        var key = Key.OfToken(call.token);
        if (endpoint.call.changesNobody) return await server.players.Ask(id, async person => Write(await Do(person), person.version));
        var answer = await Try(call, server.players.Change(id, call.idempotencyKey, async person =>
        {
            CheckWait(start); // if another server saves the document after this check, the whole change is repeated, including the check
            NoteLoss(person);
            person.clock.changed = person.clock.now;
            return JSON.Serialize(await Do(person));
        }));
        var canRead = answer.error?.key != nameof(ErrorKey.CantSave); // reading from an unavailable store would take even longer
        return call.knownVersion <= 0 || !canRead ? JSON.Serialize(answer) : await server.players.Ask(id, async person =>
        {
            if (!person.keys.Contains(key)) return JSON.Serialize(answer);
            NoteLoss(person); // needed again if the call was refused, since all its changes were discarded
            await ProfileChanges.AddTo(answer, server, person, call.knownVersion);
            return JSON.Serialize(answer);
        }, isSameCall: true);

        // if the client knows a newer version than the store, the disk has lost the latest changes, or the owner has restored a backup
        void NoteLoss(Person person)
        {
            if (call.knownVersion > person.savedVersion && call.knownVersion <= HighestVersion) person.SetRestored(call.knownVersion);
        }

        // the token may have been revoked while this call waited for other calls of the player
        async Task<TypedRecord> Do(Person person)
        {
            if (!person.keys.Contains(key))
            {
                tokens.Remove(key);
                throw NotAuthorized();
            }
            return await await server.threadLimit.Run(()
                => endpoint.Answer(request, new(server, call.callOrigin, server.Begin(person, JSON.Deserialize<CostTO[]>(call.price)))));
        }
    }

    /// <summary>
    /// Refuses a call that has waited too long. After a server has hung, it would otherwise still execute its old calls. Clients may have repeated
    /// them at another server meanwhile, and players could pay twice.
    /// </summary>
    /// <param name="start">When the call arrived, by the monotonic clock.</param>
    private void CheckWait(long start)
    {
        if (server.clock.GetMonotonicTime() - start > LongestWait) throw new RefusedException(ErrorCode.TIMEOUT, "The call has waited too long");
    }

    /// <summary>
    /// Turns exceptions into answers, to which the player's latest changes can then be added. Calls are often refused because the client has shown
    /// something outdated.
    /// </summary>
    private async Task<ResponseData<SerializedRecord>> Try(CallHeader call, Task<string> change)
    {
        try
        {
            return new(new(await change));
        }
        catch (Exception error) when (error is not NewerProgramException)
        {
            return Refuse(call, error);
        }
    }

    private ResponseData<SerializedRecord> Refuse(CallHeader call, Exception error)
    {
        var refusal = error switch
        {
            RefusedException known => known,
            KeyTakenException => NameCalls.Taken(), // in practice, only a name can already belong to another player
            IOException => new(ErrorCode.INTERNAL_ERROR, error.Message, ErrorKey.CantSave),
            _ => new(ErrorCode.INTERNAL_ERROR, "An error occurred on the server"),
        };
        if (refusal.code == ErrorCode.INTERNAL_ERROR) server.errorLog.Write($"A call failed: {call.path.TrimStart('/')}", error);
        return new() { error = refusal.ToError() };
    }

    private static string Write(TypedRecord record, int version = 0) => JSON.Serialize(new ResponseData<TypedRecord>(record) { i = version });

    internal static RefusedException TooLong(int maxLength) => new(ErrorCode.BAD_REQUEST, $"The call is too long: {maxLength} bytes are allowed");

    private static RefusedException NotAuthorized() => new(ErrorCode.NOT_AUTHORIZED, "The token is invalid: sign in again");

    /// <summary>A call that this server passes on to a server with a newer program.</summary>
    private sealed record HandedCall(CallHeader call, string text);
}
