namespace VL2.Managers.Multiplayer;

/// <summary>One message between a client and the match server.</summary>
/// <param name="func">What it is about: one of <see cref="MessageName"/>.</param>
/// <param name="msg">Mostly a record as JSON.</param>
/// <param name="idx">Which of the players at the client's machine it concerns, from 0.</param>
public readonly record struct Message(string func, string msg = "", int idx = 0);
