namespace Server.People;

/// <summary>Packs of gold and of gems.</summary>
internal sealed class PackShelf() : Shelf(100)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => from pack in turn.economy.shop.packs.Index()
           where pack.Item.needs == null
           select Product.Of(start + pack.Index, pack.Index + 1, pack.Item.price, pack.Item.rewards[0]);
}
