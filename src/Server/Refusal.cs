using VL2.ServerApi;

namespace Server;

/// <summary>Ends a call with an error that the game understands. Then nothing of the call has happened.</summary>
/// <param name="key">Of what the game says to the player, where that is more than the code tells: "NameTaken" is its text "Errors|NameTaken".</param>
public sealed class Refusal(ErrorCode code, string text, string? key = null) : Exception(text)
{
    public readonly ErrorCode code = code;
    public readonly string? key = key;
}
