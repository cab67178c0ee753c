namespace Server.People;

/// <summary>Packs of gold and of gems.</summary>
internal sealed class PackShelf() : Shelf(Start)
{
    private const int Start = 100;

    /// <param name="index">Of the pack in the economy.</param>
    public static int GetId(int index) => Start + index;

    public override IEnumerable<Product> GetProducts(Turn turn)
        => from pack in turn.economy.shop.packs.Index()
           where pack.Item.needs == null
           select Product.Of(GetId(pack.Index), pack.Index + 1, pack.Item.price, pack.Item.rewards[0]);
}
