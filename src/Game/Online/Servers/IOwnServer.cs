using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The server that comes with the game. All who play on this machine share it.</summary>
public interface IOwnServer
{
    /// <summary>Whether friends in the network reach it, too. The machine remembers it.</summary>
    bool isOpen { get; set; }

    /// <summary>Whether friends need another address this time, since another program has the port that they know.</summary>
    bool hasMoved { get; }

    /// <summary>Finds the server's address on this machine, and starts the server if need be.</summary>
    Task<Uri> Find();

    /// <summary>Everybody else who has the game open on the server. Nobody if another copy of the game runs it.</summary>
    Task<PresentPerson[]> FindOthers(long person);
}
