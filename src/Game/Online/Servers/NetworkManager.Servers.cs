using KX;
using KX.Engine;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

// Calls that find out where the servers are, and whether they are there.
public sealed partial class NetworkManager
{
    /// <summary>A port for networks that let nothing through at the usual one.</summary>
    private const int OtherPort = 8443;

    /// <summary>Asks for the hosts of all servers. What the answer doesn't name stays as it is known.</summary>
    /// <param name="patience">Seconds for the answer at each address; null for as many as the call usually has.</param>
    public static void EntryPoint(Action<ResponseData<EntryPointResponseTO>>? callback, int? patience = null)
    {
        instance.connector.InvalidateCache(Calls.SignIn.Enter); // whoever asks again has waited long enough for the last answer
        Search(Calls.SignIn.Enter, UsersManager.context.hostAuthHttp, "Temp.EntryPoint.Index", new EntryPointTO
        {
            client = ProductInfo.VERSION.ToString(),
            devKey = UsersManager.localProperties.devKey,
            platform = Platform,
        }, answer =>
        {
            if (answer.data is { } hosts) UsersManager.context.Apply(hosts);
            callback?.Invoke(answer);
        }, patience);
    }

    /// <summary>Asks whether the server is there, by the way on which the player would sign in.</summary>
    public static void CheckServer(Action<ResponseData<CheckServerResponseTO>>? callback) => Search(Calls.SignIn.Check,
        UsersManager.context.signInHttp, "Temp.CheckServer.Index", new CheckServerTO { client = ProductInfo.VERSION.ToString() }, callback);

    /// <summary>Asks what is different in the game on this server.</summary>
    public static void GetContent(Action<ResponseData<ContentResponseTO>> callback)
        => instance.connector.Call(Calls.SignIn.GetContent, null, callback, UsersManager.context.dataHost);

    /// <summary>Asks at all addresses of the server until one answers, and begins there the next time.</summary>
    private static void Search<TRequest, TAnswer>(Call<TRequest, TAnswer> call, string host, string memory, TRequest to,
        Action<ResponseData<TAnswer>>? callback, int? patience = null) where TRequest : ModelTO
    {
        var servers = UsersManager.context;
        // Whoever has named a port means that one.
        string[] hosts = servers.portAuth > 0 ? [host] : [host, servers.GetHostAuthHttp(OtherPort)];
        var first = int.Clamp(PlayerPrefs.GetInt(memory, 0), 0, hosts.Length - 1);
        Ask(0);

        void Ask(int attempt)
        {
            var index = (first + attempt) % hosts.Length;
            instance.connector.Call<TAnswer>(call, to, answer =>
            {
                var isFound = !answer.WithError() || answer.error?.code == ErrorCode.MAINTENANCE;
                if (!isFound && attempt + 1 < hosts.Length)
                {
                    Ask(attempt + 1);
                    return;
                }
                if (isFound) PlayerPrefs.SetInt(memory, index);
                callback?.Invoke(answer);
            }, hosts[index], patience: patience);
        }
    }
}
