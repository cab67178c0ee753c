using System.Security.Cryptography;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The player's press on a button that gets or buys something.</summary>
/// <param name="price">The price shown on the button; null if there is none. The player never pays more than this.</param>
public sealed record ButtonPress(CostTO[]? price);

/// <summary>Gives an id to each call that can change something, so that the server doesn't execute a repeated call twice.</summary>
internal sealed class IdempotencyKeys
{
    /// <summary>
    /// The last request that was made for a pressed button, if its response was lost. It is unknown whether the server has executed it.
    /// </summary>
    private OutgoingRequest? lost;

    /// <summary>
    /// Returns the id for a call. It stays the same if the player presses the same button again after a lost response, so that they don't pay twice.
    /// </summary>
    public string Name(OutgoingRequest request, ButtonPress? pressed)
    {
        var isRepeated = pressed != null && lost?.call == request.call && lost?.text == request.text;
        return isRepeated ? lost!.Value.press! : Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(sizeof(long)));
    }

    /// <summary>Called when a button's request has ended, with a response or with an error.</summary>
    public void End(OutgoingRequest request, Error? error) => lost = error?.code.IsNoResponse() == true ? request : null;
}
