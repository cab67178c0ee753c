using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The server that comes with the game. All players on this machine share it.</summary>
public interface IOwnServer
{
    /// <summary>Whether others in the network can reach it, too. This is stored on the machine.</summary>
    bool isOpen { get; set; }

    /// <summary>Whether friends need another address this time, since another program uses the port that they know.</summary>
    bool hasMoved { get; }

    /// <summary>Finds the server's address on this machine, and starts the server if need be.</summary>
    Task<Uri> Find();

    /// <summary>All other players who are on the server at the moment. Empty if another copy of the game runs it.</summary>
    Task<PresentPerson[]> FindOthers(long person);
}
