/*
 * Lists the currencies of a price or reward as pairs, so that callers can loop over them instead
 * of naming each field. Both public overloads pass their fields to the private one.
 */
using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Takes prices and rewards apart into amounts of single currencies.</summary>
internal static class Money
{
    public static IEnumerable<(Currency currency, int count)> Of(Price price)
        => Of(price.gold, price.gems, price.runes, price.spareParts);

    public static IEnumerable<(Currency currency, int count)> Of(Reward reward)
        => Of(reward.gold, reward.gems, reward.runes, reward.spareParts);

    private static IEnumerable<(Currency currency, int count)> Of(int gold, int gems, int runes, int spareParts)
    {
        // Amounts of 0 are skipped, so a price or reward without money yields an empty sequence.
        if (gold != 0) yield return (Currency.Gold, gold);
        if (gems != 0) yield return (Currency.Gems, gems);
        if (runes != 0) yield return (Currency.Runes, runes);
        if (spareParts != 0) yield return (Currency.SpareParts, spareParts);
    }
}
