namespace Server.People;

/// <summary>The treasures of all campaigns.</summary>
internal sealed class CampaignTreasureShelf() : Shelf(Start)
{
    private const int Start = 3000;

    public static int GetId(int campaign) => Start + campaign;

    public override IEnumerable<Product> GetProducts(CallContext context)
        => from conquest in Conquest.GetAll(context)
           where conquest.treasure != null
           let campaign = conquest.number
           select Product.Of(GetId(campaign), conquest.treasure!.price, [new Treasure { id = campaign }]) with
           {
               isUnavailable = !conquest.isOpen,
           };
}
