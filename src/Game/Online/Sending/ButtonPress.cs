using System.Security.Cryptography;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The player's press on a button that gets or buys something.</summary>
/// <param name="price">The price shown on the button: the player never pays more. Null if it shows none.</param>
public sealed record ButtonPress(CostTO[]? price);

/// <summary>Gives each action of the player an id, so that servers don't repeat it when they receive it again.</summary>
internal sealed class Presses
{
    /// <summary>The last request of a button whose response was lost, so that it is unknown whether the server has done it.</summary>
    private Question? lost;

    /// <summary>
    /// Returns the id of a press. If the player presses the same button again after a lost response, the id is the same: they get the result of the
    /// first press, and don't pay twice.
    /// </summary>
    public string Name(Question question, ButtonPress? pressed)
    {
        var isRepeated = pressed != null && lost?.call == question.call && lost?.text == question.text;
        return isRepeated ? lost!.Value.press! : Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(sizeof(long)));
    }

    /// <summary>Called when a button has got its response, or will never get one.</summary>
    public void End(Question question, Error? error) => lost = error?.code.IsSilence() == true ? question : null;
}
