/*
 * Carries three optional shop texts, each null until it is set.
 */
namespace VL2.ServerApi;

public sealed class AbTO : ModelTO
{
    public string? shop_eps;
    public string? shop_gems;
    public string? shop_hero;
}
