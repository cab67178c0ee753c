using KX.Engine;

namespace Server.Web;

/// <summary>
/// Logs the unknown host names that clients use for this server, so that its owner can allow the right one. Anybody can invent names, so only the
/// first few are logged.
/// </summary>
internal sealed class UnknownHostLog
{
    private const int MaxLogged = 20, LongestName = 253;

    private readonly HashSet<string> logged = [];

    public void Add(string name)
    {
        if (name.Length > LongestName) return;
        lock (logged)
        {
            if (logged.Count == MaxLogged || !logged.Add(name)) return;
        }
        Log.Warning(
            $"Refused a connection: it used the host name {name}, which this server doesn't know. If the name is yours, add it with --address");
    }
}
