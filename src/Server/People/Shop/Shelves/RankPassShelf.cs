namespace Server.People;

/// <summary>The passes for the reward roads of the player's heroes, one for each rank.</summary>
internal sealed class RankPassShelf() : Shelf(Start)
{
    private const int Start = 10000;

    /// <summary>The product id of a hero's pass for a rank. There is room for nine ranks of each hero.</summary>
    public static int GetId(int hero, int rank) => Start + hero * 10 + rank;

    public override IEnumerable<Product> GetProducts(CallContext context)
        => from hero in context.person.heroes
           from rank in context.economy.heroes.road.Index()
           let number = rank.Index + 1
           select new Product(GetId(hero.clientId, number), context.economy.shop.store.rankPass, grant => hero.passes.Add(number))
           {
               isUnavailable = hero.passes.Contains(number) || !context.BringsMoreThanGold(rank.Item.steps.Select(step => step.pass), hero),
           };
}
