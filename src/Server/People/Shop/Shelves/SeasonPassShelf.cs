using Server.Economy;

namespace Server.People;

/// <summary>The season's pass, the same with some levels, and single levels.</summary>
internal sealed class SeasonPassShelf() : Shelf(400)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
    {
        var (store, points, hasPass) = (turn.economy.shop.store, turn.economy.seasonPass.levelPoints, turn.person.season.hasPass);
        yield return new Product(start, 1, store.pass, loot => TakePass(turn)) { isSold = hasPass };
        yield return new Product(start + 1, 2, store.passWithLevels, TakePassAndLevels) { isSold = hasPass, levels = store.levelsWithPass };
        yield return Product.Of(start + 2, 3, store.passLevel, new Reward { passPoints = points }) with { levels = 1 };

        void TakePassAndLevels(Loot loot)
        {
            TakePass(turn);
            loot.Add(new Reward { passPoints = store.levelsWithPass * points });
        }
    }

    /// <summary>It also opens more of the season's quests.</summary>
    private static void TakePass(Turn turn)
    {
        turn.person.season.hasPass = true;
        new QuestGiver(turn).OpenSeason();
    }
}
