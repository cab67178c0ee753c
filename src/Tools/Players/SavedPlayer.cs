using KX;
using KX.Engine;
using Server.Store;
using VL2.Online;

namespace Tools.Players;

/// <summary>Somebody whom anybody can go on playing: the game finds them there as if it had saved them itself.</summary>
internal static class SavedPlayer
{
    /// <summary>What the game calls its folder, and that of its own server.</summary>
    private const string Game = "Velmora", OwnServer = "server";

    /// <param name="folder">In which the system keeps what programs save.</param>
    public static void Write(Player player, string folder)
    {
        DataFolder.Path = Path.Combine(folder, Game);
        DeviceSignIn.SetSecret(player.secret);
        PlayerPrefs.SaveAndWait();
        using var store = new SqliteStore(Directory.CreateDirectory(Path.Combine(DataFolder.Path, OwnServer)).FullName);
        store.Write(Change.Of(player.person)).Wait();
    }
}
