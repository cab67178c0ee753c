using VL2.ServerApi;

namespace Server;

/// <summary>Ends a call with an error that the client understands. None of the call's changes are saved.</summary>
/// <param name="key">Selects a more specific message for the player than <paramref name="code"/> does.</param>
public sealed class RefusedException(ErrorCode code, string text, ErrorKey? key = null) : Exception(text)
{
    public readonly ErrorCode code = code;

    /// <inheritdoc cref="Error.obj"/>
    public string? details { get; init; }

    /// <summary>The refusal of another server, from its answer. Details are left out, since they are about that server.</summary>
    public static RefusedException Of(Error error) => new(error.code, error.text ?? "", Enum.TryParse<ErrorKey>(error.key, out var key) ? key : null);

    public Error ToError() => new() { code = code, key = key?.ToString(), text = Message, obj = details };
}
