using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The server that comes with the game. All who play on this machine share it.</summary>
public interface IOwnServer
{
    /// <summary>Whether friends in the network reach it, too. The machine remembers it.</summary>
    bool isOpen { get; set; }

    /// <summary>Another program has the port that friends know. So this time they need another address.</summary>
    bool hasMoved { get; }

    /// <summary>Brings its address on this machine, and starts it if need be.</summary>
    Task<Uri> Find();

    /// <summary>Who else has the game open on it. None if another copy of the game runs it.</summary>
    Task<PresentPerson[]> FindOthers(long person);
}
