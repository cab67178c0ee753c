using KX.Engine;

namespace Server.Web;

/// <summary>
/// The host names by which clients were refused, since this server doesn't know them. It can't find out by itself which of them lead to it, such as
/// one that follows the changing address of a router. Anybody can invent some, so each is logged only once, and not many of them.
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
