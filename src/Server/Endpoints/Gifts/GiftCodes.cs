using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Redeems gift codes.</summary>
public static class GiftCodes
{
    public static ActivatePromoCodeResponseTO Redeem(Turn turn, Visitor visitor, ActivatePromoCodeRequestTO request)
    {
        var (guesses, text) = (turn.server.guard.giftGuesses, Tidy(request.value ?? ""));
        if (guesses.CountLeft(turn.person.id, visitor.address) == 0)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "Too many wrong codes on one day", ErrorKey.TooManyCodes);
        var code = guesses.Find(turn.person.id, visitor.address, () => Array.Find(turn.economy.codes.codes, code => Tidy(code.text) == text))
            ?? throw new Refusal(ErrorCode.PROMO_CODE_INVALID, "There is no such code");
        if (code.until is { } last && Calendar.GetDay(turn.person.clock.system) > Calendar.GetDay(last))
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "This code has run out", ErrorKey.CodeEnded);
        if (!turn.person.codesTaken.Add(text)) throw new Refusal(ErrorCode.PROMO_CODE_ALREADY_ACTIVATED, "They have had it already");
        return new() { drop = turn.Grant(code.reward) };
    }

    private static string Tidy(string text) => string.Concat(text.Where(char.IsLetterOrDigit)).ToUpperInvariant();
}
