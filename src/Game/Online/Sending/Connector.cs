using System.Collections;
using System.Globalization;
using KX;
using KX.Engine;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The connection of one player to the game server.</summary>
/// <param name="onAnswer">Called for every response from the server, with the call to which it belongs.</param>
public sealed class Connector(Action<Call, IResponse>? onAnswer) : EngineObject
{
    // Seconds until a call times out.
    private const int DEFAULT_TIMEOUT = 30, CheckTimeout = 10;

    /// <summary>Seconds until the download of the server's content times out. The content can have 10 MB, and some connections are slow.</summary>
    private const int ContentTimeout = 120;

    /// <summary>Seconds after which a response counts as slow.</summary>
    private const double LongWait = 2;

    private readonly HttpCache cache = new();
    private readonly IdempotencyKeys idempotencyKeys = new();

    /// <summary>The token that identifies the player to the server; null until they have signed in.</summary>
    public string? token { get; set; }

    private static OfflineManager offline => OfflineManager.instance;

    /// <summary>Makes a call without blocking. <paramref name="callback"/> receives the response or an error, on the main thread.</summary>
    /// <param name="hostHttp">
    /// The host to call; null for the server on which the player is signed in. Only that server gets the player's token.
    /// </param>
    /// <param name="pressed">The button for which the call is made; null if there is none.</param>
    /// <param name="timeout">Seconds until the call times out; null for the usual time of this call.</param>
    public void Call<T>(Call call, ModelTO? to, Action<ResponseData<T>>? callback, string? hostHttp = null,
        RequestType requestType = RequestType.Common, ButtonPress? pressed = null, int? timeout = null)
    {
        var text = JSON.Serialize(new RequestData<ModelTO>(to));
        var request = new OutgoingRequest(hostHttp ?? UsersManager.context.GetLinkHostHttp(), call, text, hostHttp == null ? token : null);
        if (!call.isReadOnly)
            request = request with
            {
                press = idempotencyKeys.Name(request, pressed),
                price = pressed?.price == null ? null : JSON.Serialize(pressed.price),
            };
        Begin();

        void Begin()
        {
            var last = requestType == RequestType.Common ? null : offline.responses.FindLast(request);
            if (last != null) Coroutines.Run(AwaitReply<T>(request, Task.FromResult(last), isNew: false, Begin, End), this);
            else if (requestType == RequestType.OnlyFromCache) End(Refuse<T>(ErrorCode.NO_CACHE, "NO_CACHE"));
            else Coroutines.Run(AwaitReply<T>(request, Ask(request, timeout ?? GetTimeout(call)), isNew: true, Begin, End), this);
        }

        void End(ResponseData<T> response)
        {
            if (pressed != null) idempotencyKeys.End(request, response.error);
            callback?.Invoke(response);
        }
    }

    /// <summary>Deletes the cached responses to a call, so that the next request is sent to the server again.</summary>
    public void InvalidateCache(Call call) => cache.InvalidateCache(call);

    /// <summary>Ends the connection. The callbacks of pending calls aren't called any more.</summary>
    public void Destroy() => IsDestroyed = true;

    private Task<Reply> Ask(OutgoingRequest request, int timeout)
    {
        if (offline.answersLocally && request.call != Calls.SignIn.CheckServer) return Task.FromResult(Reply.noConnection);
        return request.call.isReadOnly ? cache.Do(request, Send) : Send();

        Task<Reply> Send() => HttpSender.Send(request, offline.responses.FindLast(request), timeout, IPlatform.current?.version ?? 0);
    }

    private static int GetTimeout(Call call)
    {
        if (call == Calls.SignIn.CheckServer || call == Calls.SignIn.GetEntryPoint) return CheckTimeout;
        return call == Calls.SignIn.GetContent ? ContentTimeout : DEFAULT_TIMEOUT;
    }

    /// <summary>
    /// Waits for the reply, and passes it to the callback. This never happens before the next frame, so that the caller can finish first.
    /// </summary>
    /// <param name="repeat">Repeats the request. Called when a stored reply can't be read and was deleted.</param>
    private IEnumerator AwaitReply<T>(OutgoingRequest request, Task<Reply> asked, bool isNew, Action repeat, Action<ResponseData<T>> callback)
    {
        var start = Frame.RealTime;
        var reading = Read<T>(asked);
        do yield return null;
        while (!reading.IsCompleted);
        var (reply, response) = reading.Result;
        ReportRequest(request, reply, Frame.RealTime - start);
        if (reply.isLost) offline.OnNoAnswer();
        if (isNew && response is { error: null }) Remember(request, reply, response.data);
        else cache.Forget(request);
        if (response == null && reply.isCached)
        {
            offline.responses.Drop(request);
            repeat();
            yield break;
        }
        response ??= Explain<T>(request, reply);
        callback(response);
        if (isNew && reply.text != null) onAnswer?.Invoke(request.call, response);
    }

    /// <summary>
    /// Waits for the reply and parses it. A reply from the network is parsed on another thread, because this takes long for a large reply.
    /// </summary>
    private static async Task<(Reply reply, ResponseData<T>? response)> Read<T>(Task<Reply> asked)
    {
        var reply = await asked.ConfigureAwait(false);
        var response = JSON.DeserializeUntrusted<ResponseData<T>>(reply.text);
        Application.RequestFrame();
        return (reply, response);
    }

    private static void Remember<T>(OutgoingRequest request, Reply reply, T? data)
    {
        if (data is AuthResponseTO signIn) offline.responses.SetPlayer(signIn.userId);
        offline.responses.Keep(request, reply);
    }

    /// <summary>Returns the response for a call without a valid reply: a stored or built-in one, or an error with the reason.</summary>
    private static ResponseData<T> Explain<T>(OutgoingRequest request, Reply reply)
    {
        if (reply.text != null)
            return Refuse<T>(ErrorCode.TRANSPORT_ERROR, $"Deserialization Error: {(request.call.isReadOnly ? reply.text : "")}");
        var kept = reply.error?.key == ErrorExplanation.NotTrusted ? null // don't hide this error
            : offline.responses.GetResponse<T>(request, offline.answersLocally);
        return kept ?? new() { error = reply.error };
    }

    private static ResponseData<T> Refuse<T>(ErrorCode code, string text) => new() { error = new() { code = code, text = text } };

    /// <summary>
    /// Logs the responses for developers. The contents are logged only for calls that read data, because other calls can contain secrets. Slow
    /// responses are also reported to the server's statistics.
    /// </summary>
    private static void ReportRequest(OutgoingRequest request, Reply reply, double seconds)
    {
        if (seconds >= LongWait)
            AnalyticsManager.SendEvent("httpcall", ("path", request.call.path),
                ("requesttime", seconds.ToString("0.0", CultureInfo.InvariantCulture)));
        Log.Debug($"[RESPONSE] {request.call.path}: {reply.error?.ToString() ?? $"{reply.text?.Length} letters"} after {seconds * 1000:0} ms");
        if (request.call.isReadOnly && DatabaseManager.GetFilteredFirst<SettingsBoard>() is { logTcp: true })
            Log.Debug($"{request.text}\n{reply.text}");
    }
}
