using System.Net;
using KX.Engine;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Managers;

public sealed partial class UsersManager
{
    private const string DefaultHost = "localhost"; // there is no public server yet

    public static Context context { get => field ??= new(); private set; }

    /// <summary>Begins with the addresses of a server before the first request, and forgets what earlier answers have said.</summary>
    /// <param name="isAtHome">Whether an address is in the player's home; null to look at the networks of this machine.</param>
    public static void LoadContext(Uri? server, Func<IPAddress, bool>? isAtHome = null) => context = new(server, isAtHome);

    /// <summary>The servers' addresses. Answers of the server replace those that the game starts with.</summary>
    public sealed class Context
    {
        private readonly string scheme = "https";

        /// <param name="server">The address of the player's server. A developer's own goes first.</param>
        /// <param name="isAtHome">Whether an address is in the player's home; null to look at the networks of this machine.</param>
        public Context(Uri? server = null, Func<IPAddress, bool>? isAtHome = null)
        {
            this.server = server;
            var own = localProperties;
            if (!string.IsNullOrEmpty(own.authHost)) (host, portAuth, scheme) = (own.authHost, own.authPort, own.authPort < 1 ? "https" : "http");
            else if (server != null) (host, portAuth, scheme) = (server.Host, server.IsDefaultPort ? 0 : server.Port, server.Scheme);
            statHost = own.statHost;
            dialler = new(isAtHome);
        }

        /// <summary>The server with which this began, whatever its answers have said since.</summary>
        public Uri? server { get; }

        /// <summary>Makes all connections to that server, and to the others that it names.</summary>
        public Dialler dialler { get; }

        public string host { get; private set; } = DefaultHost;

        /// <summary>The server's port; 0 for the usual one.</summary>
        public int portAuth { get; private set; }

        /// <summary>Where the game can tell how it is played, if the player agrees; null if nobody wants to know it.</summary>
        public string? statHost { get; private set; }
        public string? dataHost { get; private set; }

        /// <summary>
        /// The encrypted way to a server of which the player has written only the name, if it has one by that name. Null for all other addresses:
        /// they mean what they say.
        /// </summary>
        private string? safeHost;

        /// <summary>The answer to the last sign-in.</summary>
        public AuthResponseTO? hostsTo { get; set; }

        /// <summary>Takes over what the server says about itself and its data. Where it says nothing, nothing changes.</summary>
        public void Apply(EntryPointResponseTO hosts)
        {
            if (ReadAddress(hosts.authHost) is { } gate) (host, portAuth) = (gate.Host, gate.IsDefaultPort ? portAuth : gate.Port);
            safeHost = server is { Scheme: "http", Port: Constants.UsualPort } && ReadAddress(hosts.safeHost) is { Scheme: "https" } safe
                && safe.IdnHost == server.IdnHost ? Cut(hosts.safeHost) : null;
            statHost = localProperties.statHost ?? Cut(hosts.statHost); // it can also have stopped wanting to know
            dataHost = Cut(hosts.dataHost) ?? dataHost;
        }

        public string hostAuthHttp => portAuth < 1 ? $"{scheme}://{host}" : $"{scheme}://{host}:{portAuth}";

        /// <summary>Where the player signs in, and goes on whom a server knows by their last sign-in.</summary>
        public string signInHttp => safeHost ?? hostAuthHttp;

        public string GetHostAuthHttp(int port) => port < 1 ? hostAuthHttp : $"https://{host}:{port}";

        public string GetLinkHostHttp()
        {
            var isDevelopers = Application.isDeveloper && hostsTo?.httpHost?.StartsWith("localhost", StringComparison.Ordinal) == true;
            return Cut(hostsTo?.httpHost, isDevelopers ? "http" : "https") ?? signInHttp;
        }

        /// <summary>
        /// Leaves of an address that a server names what leads to a machine. Which page is called there is the game's own choice, or a server could
        /// let it call any page of others. Null if it is no address.
        /// </summary>
        private static string? Cut(string? named, string usualScheme = "https")
            => ReadAddress(named, usualScheme)?.GetComponents(UriComponents.SchemeAndServer, UriFormat.UriEscaped);

        /// <summary>Reads the address of a server; null if it is none.</summary>
        internal static Uri? ReadAddress(string? named, string usualScheme = "https")
            => Uri.TryCreate(named?.Contains("://") == true ? named : $"{usualScheme}://{named}", UriKind.Absolute, out var address)
                && address is { Scheme: "http" or "https", Host: not "" } ? address : null;
    }
}
