namespace Server.People;

/// <summary>The passes of all ranks that a person's heroes can reach.</summary>
internal sealed class RankPassShelf() : Shelf(Start)
{
    private const int Start = 10000;

    /// <summary>There is room for nine ranks of each hero.</summary>
    public static int GetId(int hero, int rank) => Start + hero * 10 + rank;

    public override IEnumerable<Product> GetProducts(Turn turn)
        => from hero in turn.person.heroes
           from rank in Enumerable.Range(1, turn.economy.heroes.road.Length)
           select new Product(GetId(hero.clientId, rank), turn.economy.shop.store.rankPass, loot => hero.passes.Add(rank))
           {
               isSold = hero.passes.Contains(rank),
           };
}
