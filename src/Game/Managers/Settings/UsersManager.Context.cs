using KX.Engine;
using VL2.ServerApi;

namespace VL2.Managers;

public sealed partial class UsersManager
{
    private const string DefaultHost = "localhost"; // there is no public server yet

    public static Context context { get => field ??= new(); private set; }

    /// <summary>Before the first request: forgets what earlier answers have said.</summary>
    public static void LoadContext(Uri? server) => context = new(server);

    /// <summary>The servers' addresses. Answers of the server replace those that the game starts with.</summary>
    public sealed class Context
    {
        private readonly string scheme;

        /// <param name="server">That of the player. A developer's own goes first.</param>
        public Context(Uri? server = null)
        {
            if (!string.IsNullOrEmpty(localProperties.authHost)) (host, portAuth) = (localProperties.authHost, localProperties.authPort);
            else if (server != null) (host, portAuth) = (server.Host, server.IsDefaultPort ? 0 : server.Port);
            scheme = localProperties.authHost == null && server != null ? server.Scheme : portAuth < 1 ? "https" : "http";
            statHost = localProperties.statHost;
        }

        // Both go into the search for a match: players meet only within a group, and with the same version of the game's numbers.
        public string? group { get; set; }
        public string? exact { get; set; }

        public string host { get; set; } = DefaultHost;

        /// <summary>0 for the usual one.</summary>
        public int portAuth { get; }
        public string? statHost { get; set; }
        public string? dataHost { get; set; }

        /// <summary>The answer to the last sign-in.</summary>
        public AuthResponseTO? hostsTo { get; set; }

        /// <summary>A server that says nothing about a host changes nothing about it.</summary>
        public void Apply(EntryPointResponseTO hosts)
        {
            if (!string.IsNullOrEmpty(hosts.authHost)) host = hosts.authHost;
            statHost = hosts.statHost ?? statHost;
            dataHost = hosts.dataHost ?? dataHost;
        }

        public string hostAuthHttp => portAuth < 1 ? $"{scheme}://{host}" : $"{scheme}://{host}:{portAuth}";

        public string GetHostAuthHttp(int port) => port < 1 ? hostAuthHttp : $"https://{host}:{port}";

        public string GetLinkHostHttp()
        {
            if (hostsTo?.httpHost is not { Length: > 0 } http) return hostAuthHttp;
            if (http.StartsWith("http", StringComparison.Ordinal)) return http;
            return Application.isDeveloper && http.StartsWith("localhost", StringComparison.Ordinal) ? $"http://{http}" : $"https://{http}";
        }

        public string GetGameHost() => FirstOf(hostsTo?.gameHost, hostsTo?.chatHost);

        public int GetGamePort() => hostsTo?.gamePort ?? 0;

        public string GetLinkHost() => FirstOf(hostsTo?.chatHost);

        public int GetLinkPort() => hostsTo?.chatPort ?? 0;

        private string FirstOf(params IEnumerable<string?> hosts) => hosts.FirstOrDefault(candidate => !string.IsNullOrEmpty(candidate)) ?? host;
    }
}
