namespace VL2.Managers.Multiplayer;

/// <summary>One message between a client and the match server.</summary>
/// <param name="func">The name of the message, one of <see cref="MessageName"/>.</param>
/// <param name="msg">The content, usually a record as JSON.</param>
/// <param name="idx">The index of the player at the client's machine whom the message concerns, from 0.</param>
public readonly record struct Message(string func, string msg = "", int idx = 0);
