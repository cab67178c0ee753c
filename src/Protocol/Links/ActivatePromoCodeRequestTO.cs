/*
 * Carries the text of the promo code that is to be activated.
 */
namespace VL2.ServerApi;

public sealed class ActivatePromoCodeRequestTO : ModelTO
{
    public string? value;
}
