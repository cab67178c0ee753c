using KX.Engine;

namespace Server.Web;

/// <summary>
/// The names by which games were turned away, since this server doesn't know them. It can't find out by itself which of them leads to it, such as one
/// that follows the changing address of a router. Anybody can make some up, so the log has each only once, and not many.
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
