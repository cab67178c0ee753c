using System.Net;
using KX.Engine;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Managers;

public sealed partial class UsersManager
{
    private const string DefaultHost = "localhost"; // there is no public server yet

    public static Context context { get => field ??= new(); private set; }

    /// <summary>Sets the address of the server, and discards what earlier responses have changed.</summary>
    /// <param name="isAtHome">Whether an address is in the player's local network; null for <see cref="LanRange.Has"/>.</param>
    public static void LoadContext(Uri? server, Func<IPAddress, bool>? isAtHome = null) => context = new(server, isAtHome);

    /// <summary>The addresses for the player's requests. The game starts with the address of one server, whose responses can name others.</summary>
    public sealed class Context
    {
        private readonly string scheme = "https";

        /// <param name="server">The address of the player's server. An address in a developer's local file takes precedence.</param>
        /// <param name="isAtHome">Whether an address is in the player's local network; null for <see cref="LanRange.Has"/>.</param>
        public Context(Uri? server = null, Func<IPAddress, bool>? isAtHome = null)
        {
            this.server = server;
            var own = localProperties;
            if (!string.IsNullOrEmpty(own.authHost)) (host, portAuth, scheme) = (own.authHost, own.authPort, own.authPort < 1 ? "https" : "http");
            else if (server != null) (host, portAuth, scheme) = (server.Host, server.IsDefaultPort ? 0 : server.Port, server.Scheme);
            statHost = own.statHost;
            serverConnector = new(isAtHome);
        }

        /// <summary>The original address of the player's server, which responses don't change; null while it is unknown.</summary>
        public Uri? server { get; }

        /// <summary>Opens all connections to the server, and to other servers that its responses name.</summary>
        public ServerConnector serverConnector { get; }

        public string host { get; private set; } = DefaultHost;

        /// <summary>The server's port; 0 for the default one.</summary>
        public int portAuth { get; private set; }

        /// <summary>The address to which the game can send analytics, if the player agrees; null if the server doesn't want any.</summary>
        public string? statHost { get; private set; }
        public string? dataHost { get; private set; }

        /// <summary>
        /// The HTTPS address to use instead of the server's usual HTTP address, if the server offers HTTPS under the same host name; null otherwise.
        /// </summary>
        private string? safeHost;

        /// <summary>The response to the last sign-in.</summary>
        public AuthResponseTO? hostsTo { get; set; }

        /// <summary>
        /// Takes over the addresses from the server's response. If <c>authHost</c> or <c>dataHost</c> is missing, the old one stays.
        /// </summary>
        public void Apply(EntryPointResponseTO hosts)
        {
            if (ReadAddress(hosts.authHost) is { } gate) (host, portAuth) = (gate.Host, gate.IsDefaultPort ? portAuth : gate.Port);
            safeHost = server is { Scheme: "http", Port: Constants.DefaultPort } && ReadAddress(hosts.safeHost) is { Scheme: "https" } safe
                && safe.IdnHost == server.IdnHost ? Cut(hosts.safeHost) : null;
            statHost = localProperties.statHost ?? Cut(hosts.statHost); // null if the server no longer wants analytics
            dataHost = Cut(hosts.dataHost) ?? dataHost;
        }

        public string hostAuthHttp => portAuth < 1 ? $"{scheme}://{host}" : $"{scheme}://{host}:{portAuth}";

        /// <summary>The address for signing in. Later requests use it as well, unless the response to the sign-in names another address.</summary>
        public string signInHttp => safeHost ?? hostAuthHttp;

        public string GetHostAuthHttp(int port) => port < 1 ? hostAuthHttp : $"https://{host}:{port}";

        public string GetLinkHostHttp()
        {
            var isDevelopers = Application.isDeveloper && hostsTo?.httpHost?.StartsWith("localhost", StringComparison.Ordinal) == true;
            return Cut(hostsTo?.httpHost, isDevelopers ? "http" : "https") ?? signInHttp;
        }

        /// <summary>
        /// Returns the scheme, host and port of an address from a server; null if the address is invalid. With a path, the server could make the game
        /// request any page of another website.
        /// </summary>
        private static string? Cut(string? named, string usualScheme = "https")
            => ReadAddress(named, usualScheme)?.GetComponents(UriComponents.SchemeAndServer, UriFormat.UriEscaped);

        /// <summary>Parses the address of a server; null if it is invalid.</summary>
        internal static Uri? ReadAddress(string? named, string usualScheme = "https")
            => Uri.TryCreate(named?.Contains("://") == true ? named : $"{usualScheme}://{named}", UriKind.Absolute, out var address)
                && address is { Scheme: "http" or "https", Host: not "" } ? address : null;
    }
}
