using System.Security.Cryptography;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The player's press on a button that gets or buys something.</summary>
/// <param name="price">The price shown on the button; null if there is none. The player never pays more than this.</param>
public sealed record ButtonPress(CostTO[]? price);

/// <summary>Gives each action of the player an id, so that servers don't execute the action again when they receive it twice.</summary>
internal sealed class Presses
{
    /// <summary>The last request of a button, if its response was lost. It is unknown whether the server has executed it.</summary>
    private Question? lost;

    /// <summary>
    /// Returns the id of a press. If the player presses the same button again after a lost response, the id stays the same. The server then returns
    /// the result of the first press, so that the player doesn't pay twice.
    /// </summary>
    public string Name(Question question, ButtonPress? pressed)
    {
        var isRepeated = pressed != null && lost?.call == question.call && lost?.text == question.text;
        return isRepeated ? lost!.Value.press! : Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(sizeof(long)));
    }

    /// <summary>Called when a button's request has ended, with a response or with an error.</summary>
    public void End(Question question, Error? error) => lost = error?.code.IsSilence() == true ? question : null;
}
