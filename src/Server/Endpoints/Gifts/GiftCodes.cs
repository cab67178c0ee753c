using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Redeems gift codes.</summary>
public static class GiftCodes
{
    public static ActivatePromoCodeResponseTO Redeem(CallContext context, CallOrigin callOrigin, ActivatePromoCodeRequestTO request)
    {
        var (codeAttemptLimit, text) = (context.server.guard.giftAttempts, Normalize(request.value ?? ""));
        if (codeAttemptLimit.CountLeft(context.person.id, callOrigin.address) == 0)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Too many wrong codes on one day", ErrorKey.TooManyCodes);
        var code = codeAttemptLimit.Find(context.person.id, callOrigin.address,
                () => Array.Find(context.economy.codes.codes, code => Normalize(code.text) == text))
            ?? throw new RefusedException(ErrorCode.PROMO_CODE_INVALID, "There is no such code");
        if (code.until is { } last && Calendar.GetDay(context.person.clock.system) > Calendar.GetDay(last))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This code has expired", ErrorKey.CodeEnded);
        if (!context.person.codesTaken.Add(text))
            throw new RefusedException(ErrorCode.PROMO_CODE_ALREADY_ACTIVATED, "The player has already used this code");
        return new() { drop = context.Grant(code.reward) };
    }

    private static string Normalize(string text) => string.Concat(text.Where(char.IsLetterOrDigit)).ToUpperInvariant();
}
