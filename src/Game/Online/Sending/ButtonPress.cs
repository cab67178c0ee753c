using System.Security.Cryptography;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The player's press on a button that gets or buys something.</summary>
/// <param name="price">The price shown on the button; null if there is none. The player never pays more than this.</param>
public sealed record ButtonPress(CostTO[]? price);

/// <summary>Gives an id to each call that can change something, so that the server doesn't execute a repeated call twice.</summary>
internal sealed class Presses
{
    /// <summary>
    /// The last request that was made for a pressed button, if its response was lost. It is unknown whether the server has executed it.
    /// </summary>
    private Question? lost;

    /// <summary>
    /// Returns the id for a call. It stays the same if the player presses the same button again after a lost response, so that they don't pay twice.
    /// </summary>
    public string Name(Question question, ButtonPress? pressed)
    {
        var isRepeated = pressed != null && lost?.call == question.call && lost?.text == question.text;
        return isRepeated ? lost!.Value.press! : Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(sizeof(long)));
    }

    /// <summary>Called when a button's request has ended, with a response or with an error.</summary>
    public void End(Question question, Error? error) => lost = error?.code.IsNoResponse() == true ? question : null;
}
