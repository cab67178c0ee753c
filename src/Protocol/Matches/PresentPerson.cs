namespace VL2.ServerApi;

/// <summary>Somebody who has the game open on a server.</summary>
/// <param name="isFighting">They are in a match, which ends with the server.</param>
public sealed record PresentPerson(long id, string name, bool isFighting);
