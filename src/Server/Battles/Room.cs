using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>
/// One match with all who play in it. Whatever happens to it happens one after the other in its own queue, so its rules need no locks.
/// </summary>
internal sealed class Room(MatchServer server, Matching.Result match, Member[] members)
{
    public readonly MatchServer server = server;
    public readonly Matching.Result match = match;
    public readonly Member[] members = members;

    /// <summary>The match is over, and everybody has got what it has brought.</summary>
    public Task ended => throw new NotImplementedException();

    /// <summary>Lets everybody load the match.</summary>
    public void Open() => throw new NotImplementedException();

    public void Receive(Member member, Message message) => throw new NotImplementedException();

    /// <summary>The member comes with a new client, for the first time or again.</summary>
    public void Enter(Member member, IClient client) => throw new NotImplementedException();

    public void OnLost(Member member, IClient client) => throw new NotImplementedException();
}
