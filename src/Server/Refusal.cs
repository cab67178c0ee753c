using VL2.ServerApi;

namespace Server;

/// <summary>Ends a call with an error that the game understands. Then nothing of the call has happened.</summary>
/// <param name="key">Names what the game says to the player, where that is more than the code tells.</param>
public sealed class Refusal(ErrorCode code, string text, ErrorKey? key = null) : Exception(text)
{
    public readonly ErrorCode code = code;

    /// <inheritdoc cref="Error.obj"/>
    public string? details { get; init; }

    /// <summary>What another server has refused, as its answer tells it. Details are about that server, and stay there.</summary>
    public static Refusal Of(Error error) => new(error.code, error.text ?? "", Enum.TryParse<ErrorKey>(error.key, out var key) ? key : null);

    public Error ToError() => new() { code = code, key = key?.ToString(), text = Message, obj = details };
}
