using KX.Content;
using KX.Engine;
using VL2.Database.Managers;
using VL2.Packs;

namespace VL2.Database;

/// <summary>Checks the maps that players bring to a server, by the same rules as the game.</summary>
/// <param name="server">The changes that the server's owner has made to the game; null if there are none.</param>
public sealed class UploadedMapCheck(ServerContent? server)
{
    private readonly Lazy<MapPackReader> reader = new(() =>
        new(new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes, server: server), DatabaseManager.validators));

    /// <exception cref="InvalidDataException">Something is wrong with the map.</exception>
    public void Check(MapPack pack) => reader.Value.Read(pack, PackedMapCache.GetName(pack));
}
