using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The server that comes with the game. Several copies of the game on this machine share one running server.</summary>
public interface IEmbeddedServer
{
    /// <summary>Whether other machines in the network can reach the server, too. This setting is stored on the machine.</summary>
    bool isOpen { get; set; }

    /// <summary>Whether the server uses another port than the usual one. Friends then have to type the port, too.</summary>
    bool usesOtherPort { get; }

    /// <summary>Finds the server's address on this machine. Starts the server if it isn't running.</summary>
    Task<Uri> Find();

    /// <summary>
    /// Returns all other players who are on the server at the moment. The result is empty if another copy of the game runs the server.
    /// </summary>
    Task<OnlinePlayer[]> FindOtherPlayers(long userId);
}
