namespace Server.People;

/// <summary>The treasures of all campaigns.</summary>
internal sealed class TreasureShelf() : Shelf(Start)
{
    private const int Start = 3000;

    public static int GetId(int campaign) => Start + campaign;

    public override IEnumerable<Product> GetProducts(Turn turn)
        => from treasure in turn.economy.campaign.treasures
           let campaign = treasure.campaign
           select Product.Of(GetId(campaign), campaign, treasure.price, [new Treasure { id = campaign }]) with
           {
               isSold = turn.person.campaign.treasures.ContainsKey(campaign),
           };
}
