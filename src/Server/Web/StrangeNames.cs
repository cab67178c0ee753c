using KX.Engine;

namespace Server.Web;

/// <summary>
/// Logs the unknown host names by which clients have tried to reach this server, so that its owner can name the right one. Anybody can invent names,
/// so each is logged only once, and only a few of them.
/// </summary>
internal sealed class StrangeNames
{
    private const int Most = 20, LongestName = 253;

    private readonly HashSet<string> told = [];

    public void Tell(string name)
    {
        if (name.Length > LongestName) return;
        lock (told)
        {
            if (told.Count == Most || !told.Add(name)) return;
        }
        Log.Warning($"A game was turned away that came by a name which this server doesn't know. If it is yours, name it with --address: {name}");
    }
}
