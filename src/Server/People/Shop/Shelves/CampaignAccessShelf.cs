namespace Server.People;

/// <summary>Access to campaigns, for players who lack the medals that open them.</summary>
internal sealed class CampaignAccessShelf() : Shelf(Start)
{
    private const int Start = 500;

    public static int GetId(int campaign) => Start + campaign;

    public override IEnumerable<Product> GetProducts(CallContext context)
        => from conquest in Conquest.GetAll(context)
           where conquest.gate != null
           select new Product(GetId(conquest.number), conquest.gate!.price, grant => context.person.campaign.bought.Add(conquest.number))
           {
               isUnavailable = conquest.isOpen,
           };
}
