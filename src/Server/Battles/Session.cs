using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>One person at the match server, from their first client to their last: they look for a match, or are in one.</summary>
internal sealed class Session
{
    public long person { get; init; }

    public void Receive(Message message) => throw new NotImplementedException();

    /// <summary>The line of this client is lost.</summary>
    public void OnLost(IClient client) => throw new NotImplementedException();
}
