using VL2.ServerApi;

namespace Server;

/// <summary>Ends a call with an error that the game understands. Then nothing of the call has happened.</summary>
public sealed class Refusal(ErrorCode code, string text) : Exception(text)
{
    public readonly ErrorCode code = code;
}
