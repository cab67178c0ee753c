using KX;
using KX.Engine;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.Online;

// Calls that ask about the servers: their addresses, whether they are available, and their content.
public sealed partial class NetworkManager
{
    /// <summary>Another port, for networks that block the usual one.</summary>
    private const int OtherPort = 8443;

    /// <summary>Requests the addresses of the servers, and uses them from then on.</summary>
    /// <param name="timeout">Seconds until the attempt at each address times out; null for the usual time of the call.</param>
    public static void EntryPoint(Action<ResponseData<EntryPointResponseTO>>? callback, int? timeout = null)
    {
        instance.connector.InvalidateCache(Calls.SignIn.GetEntryPoint); // a repeated request must not get the cached reply
        Search(Calls.SignIn.GetEntryPoint, UsersManager.context.hostAuthHttp, "Temp.EntryPoint.Index", new EntryPointTO
        {
            client = ProductInfo.VERSION.ToString(),
            devKey = UsersManager.localProperties.devKey,
            platform = Platform,
        }, response =>
        {
            if (response.data is { } hosts) UsersManager.context.Apply(hosts);
            callback?.Invoke(response);
        }, timeout);
    }

    /// <summary>Checks whether the server is available.</summary>
    public static void CheckServer(Action<ResponseData<CheckServerResponseTO>>? callback) => Search(Calls.SignIn.CheckServer,
        UsersManager.context.signInHttp, "Temp.CheckServer.Index", new CheckServerTO { client = ProductInfo.VERSION.ToString() }, callback);

    /// <summary>Requests the server's changes to the game's content.</summary>
    public static void GetContent(Action<ResponseData<ContentResponseTO>> callback)
        => instance.connector.Call(Calls.SignIn.GetContent, null, callback, UsersManager.context.dataHost);

    /// <summary>Tries all addresses of the server until one answers. The next search starts with this address.</summary>
    private static void Search<TRequest, TAnswer>(Call<TRequest, TAnswer> call, string host, string memory, TRequest to,
        Action<ResponseData<TAnswer>>? callback, int? timeout = null) where TRequest : ModelTO
    {
        var servers = UsersManager.context;
        // If the server's address contains a port, no other port is tried.
        string[] hosts = servers.portAuth > 0 ? [host] : [host, servers.GetHostAuthHttp(OtherPort)];
        var first = int.Clamp(PlayerPrefs.GetInt(memory, 0), 0, hosts.Length - 1);
        Ask(0);

        void Ask(int attempt)
        {
            var index = (first + attempt) % hosts.Length;
            instance.connector.Call<TAnswer>(call, to, response =>
            {
                var isFound = !response.WithError() || response.error?.code == ErrorCode.MAINTENANCE;
                if (!isFound && attempt + 1 < hosts.Length)
                {
                    Ask(attempt + 1);
                    return;
                }
                if (isFound) PlayerPrefs.SetInt(memory, index);
                callback?.Invoke(response);
            }, hosts[index], timeout: timeout);
        }
    }
}
