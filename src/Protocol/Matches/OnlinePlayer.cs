namespace VL2.ServerApi;

/// <summary>Somebody who has the game open on a server.</summary>
/// <param name="isFighting">Whether the person is in a match, which would end if the server closed.</param>
public sealed record OnlinePlayer(long id, string name, bool isFighting);
