using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>What an event is played for, by its number.</summary>
public sealed class EventTokens() : Numbered(Type.ChallengeToken, person => person.eventTokens);
