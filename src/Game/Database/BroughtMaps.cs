using KX.Content;
using KX.Engine;
using VL2.Database.Managers;
using VL2.Packs;

namespace VL2.Database;

/// <summary>
/// Looks at the maps that people bring to a server as their games will, also at what only these show: so nobody gets a map there that their game
/// refuses.
/// </summary>
/// <param name="server">What the server's owner has changed of the game; null if that is nothing.</param>
public sealed class BroughtMaps(ServerContent? server)
{
    private readonly Lazy<PackReader> reader = new(() =>
        new(new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes, server: server), DatabaseManager.rules));

    /// <exception cref="InvalidDataException">Something is wrong with the map.</exception>
    public void Check(MapPack pack) => reader.Value.Read(pack, PassingMaps.GetName(pack));
}
