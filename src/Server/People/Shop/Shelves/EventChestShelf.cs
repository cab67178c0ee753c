namespace Server.People;

/// <summary>The chests of events, for players who don't want to wait until victories have filled one.</summary>
internal sealed class EventChestShelf() : Shelf(20_000)
{
    public override IEnumerable<Product> GetProducts(CallContext context)
        => context.FindParts<ChestPart>().Select(chest => chest.Sell(start)).OfType<Product>();
}
