using System.Security.Cryptography;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The player's press on a button that gets or buys something.</summary>
/// <param name="price">The price that the player has read on the button: they never pay more. Null if it names none.</param>
public sealed record ButtonPress(CostTO[]? price);

/// <summary>Names what the player does, so that servers do nothing a second time when they hear of it again.</summary>
internal sealed class Presses
{
    /// <summary>The last question of a button whose answer was lost: nobody knows whether the server has done it.</summary>
    private Question? lost;

    /// <summary>
    /// The name of a press. Whoever presses the same button again after a lost answer gets what the first press has brought, and doesn't pay twice.
    /// </summary>
    public string Name(Question question, ButtonPress? pressed)
    {
        var isRepeated = pressed != null && lost?.call == question.call && lost?.text == question.text;
        return isRepeated ? lost!.Value.press! : Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(sizeof(long)));
    }

    /// <summary>Notes that a button has its answer, or will never hear one.</summary>
    public void End(Question question, Error? error) => lost = error?.code.IsSilence() == true ? question : null;
}
