using KX.Engine;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>One person's line to the game server.</summary>
/// <param name="onLogout">The server no longer knows who this is, although it did before.</param>
/// <param name="onNotAuthorized">After every answer that says so.</param>
/// <param name="onAnswer">After every answer that came from the server, with the path that was called.</param>
public sealed class Connector(Action? onLogout, Action<IResponse>? onNotAuthorized, Action<string, IResponse>? onAnswer) : EngineObject
{
    private readonly Action? onLogout = onLogout;
    private readonly Action<IResponse>? onNotAuthorized = onNotAuthorized;
    private readonly Action<string, IResponse>? onAnswer = onAnswer;

    /// <summary>Null until the person has signed in.</summary>
    public string? token { get; set; }

    /// <summary>
    /// Sends <paramref name="to"/>, and hands exactly one envelope to <paramref name="callback"/> on the main thread: the answer or
    /// an error. Never waits and never throws.
    /// </summary>
    /// <param name="hostHttp">Without one, the host that the last sign-in has named.</param>
    /// <param name="useHttpCache">Whether a young answer that is still in memory will do.</param>
    public void Call<T>(string path, ModelTO? to, Action<ResponseData<T>>? callback, string? hostHttp = null,
        RequestType requestType = RequestType.Common, bool useHttpCache = true)
        => throw new NotImplementedException();
}
