using VL2.ServerApi;

namespace Server.People;

/// <summary>What the merchant sells to a player. It stays the same until he leaves.</summary>
public sealed class MerchantVisit
{
    private const int Things = 3;

    /// <summary>The number of his visit; 0 if he isn't there, or doesn't sell to this player yet.</summary>
    public int number;

    /// <summary>The ids of the border, card and artifact that he sells; 0 if he sells none.</summary>
    public int border, card, artifact;

    /// <summary>The ids of the market's products that cost less at his cart.</summary>
    public long[] bargains = [];

    /// <summary>The ids of the products that the player has bought from him.</summary>
    public HashSet<long> bought = [];

    /// <summary>Chooses what the merchant sells to the player, once for each visit.</summary>
    internal static void Prepare(CallContext context)
    {
        var (person, rules) = (context.person, context.economy.merchant);
        var number = person.CountMatches() < rules.matches ? 0 : rules.FindVisit(person.today.number);
        if (number == person.merchant.number) return;
        person.merchant = new MerchantVisit { number = number };
        if (number > 0) person.merchant.Choose(context);
    }

    private void Choose(CallContext context)
    {
        var (person, rules) = (context.person, context.economy.merchant);
        border = Array.Find(rules.borders, border => !context.HasBorder(border));
        int[] missing = [.. context.economy.cards.GetFromChests(person.GetLeague(context.economy.ratings)).Select(card => card.clientId)
            .Except(person.cards.Select(card => card.clientId))];
        if (missing.Length > 0) card = missing[context.chance.Next(missing.Length)];
        int[] useful = number % 2 == 0 && person.HasOpened(context.economy, FeatureId.Gear)
            ? [.. Artifacts.FindUseful(context).Select(artifact => artifact.clientId)] : [];
        if (useful.Length > 0) artifact = useful[context.chance.Next(useful.Length)];
        var first = number % rules.bargains.Length;
        bargains = [.. rules.bargains[first..].Concat(rules.bargains[..first])
            .Where(id => Shelf.Find(id)?.GetProduct(context, id, 1)?.IsForSale(context) == true)
            .Take(Things - int.Sign(border) - int.Sign(card) - int.Sign(artifact))];
    }
}
