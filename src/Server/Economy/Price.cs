using Server.People;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>What something costs, all of it together.</summary>
public sealed class Price : Amounts<Money>
{
    /// <summary>As the game reads it: empty for what is free.</summary>
    public CostTO[] Show() => [.. from part in this select new CostTO { currency = new(part.currency, part.count) }];
}
