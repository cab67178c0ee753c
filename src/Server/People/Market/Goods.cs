using Server.Economy;

namespace Server.People;

/// <summary>What the shop has for a person today. The same things have the same numbers every day.</summary>
internal sealed class Goods(Turn turn)
{
    private const int Packs = 100, Chests = 200, Slots = 300, Pass = 400, Campaigns = 500, Cards = 1000, Souls = 2000, RankPasses = 10000;

    private readonly EconomyData economy = turn.economy;
    private readonly Person person = turn.person;

    public IEnumerable<Good> GetAll(int count)
        => [.. GetCards(count), .. GetSouls(count), .. GetPacks(), .. GetChests(), .. GetSlots(), .. GetPass(), .. GetRankPasses(), .. GetCampaigns()];

    public IEnumerable<Good> GetCards(int count = 1)
        => from card in person.cards
           where person.today.cards.Contains(card.clientId)
           select Rise(Cards + card.clientId, card.clientId, count, economy.shop.cards.copyGold, card.CountNeeded(economy),
               loot => loot.AddCopies(count, 1, [card]));

    public IEnumerable<Good> GetSouls(int count = 1)
        => from hero in person.heroes
           where person.today.heroes.Contains(hero.clientId)
           select Rise(Souls + hero.clientId, hero.clientId, count, economy.shop.cards.soulGold, hero.CountNeeded(economy),
               loot => loot.AddSouls(count, [hero]));

    /// <summary>Of gold and of gems.</summary>
    public IEnumerable<Good> GetPacks()
        => from pack in economy.shop.packs.Index()
           where pack.Item.needs == null
           select Good.Of(Packs + pack.Index, pack.Index + 1, pack.Item.price, pack.Item.rewards[0]);

    public IEnumerable<Good> GetChests()
        => from chest in economy.chests.all
           where chest.gems > 0 && chest.needs == null
           select Good.Of(Chests + (int)chest.kind, (int)chest.kind, new Price { gems = chest.gems }, new Reward { chest = chest.kind });

    /// <summary>Each is sold once a day, and some have something else each day.</summary>
    public IEnumerable<Good> GetSlots()
        => from slot in economy.shop.daily.Index()
           where slot.Item.needs == null
           let reward = slot.Item.rewards[person.today.number % slot.Item.rewards.Length]
           let good = Good.Of(Slots + slot.Index, slot.Index + 1, slot.Item.price, reward)
           select good with { isSold = person.today.bought.ContainsKey(Slots + slot.Index) };

    /// <summary>The season's pass, the same with some levels, and single levels.</summary>
    public IEnumerable<Good> GetPass()
    {
        var (store, points, season) = (economy.shop.store, economy.seasonPass.levelPoints, person.season);
        yield return new Good(Pass, 1, store.pass, loot => TakePass()) { isSold = season.hasPass };
        yield return new Good(Pass + 1, 2, store.passWithLevels, TakePassAndLevels) { isSold = season.hasPass, levels = store.levelsWithPass };
        yield return Good.Of(Pass + 2, 3, store.passLevel, new Reward { passPoints = points }) with { levels = 1 };

        void TakePassAndLevels(Loot loot)
        {
            TakePass();
            loot.Add(new Reward { passPoints = store.levelsWithPass * points });
        }
    }

    /// <summary>It also opens more of the season's quests.</summary>
    private void TakePass()
    {
        person.season.hasPass = true;
        new QuestGiver(turn).OpenSeason();
    }

    /// <summary>The passes of all ranks that heroes can reach.</summary>
    public IEnumerable<Good> GetRankPasses()
        => from hero in person.heroes
           from rank in Enumerable.Range(1, economy.heroes.road.Length)
           select new Good(GetRankPass(hero.clientId, rank), rank, economy.shop.store.rankPass, loot => hero.passes.Add(rank))
           {
               isSold = hero.passes.Contains(rank),
           };

    /// <summary>The way there, for whoever doesn't want to wait until it opens.</summary>
    public IEnumerable<Good> GetCampaigns()
        => from conquest in Conquest.GetAll(turn)
           where conquest.gate != null
           select new Good(GetCampaign(conquest.number), conquest.number, conquest.gate!.price, loot => person.campaign.bought.Add(conquest.number))
           {
               isSold = conquest.isOpen,
           };

    public static int GetCampaign(int number) => Campaigns + number;

    public static int GetRankPass(int hero, int rank) => RankPasses + hero * 10 + rank;

    /// <summary>Each costs as much more than the one before as the first one costs.</summary>
    private Good Rise(long id, int clientId, int count, int gold, int needed, Action<Loot> deliver)
    {
        var before = person.today.bought.GetValueOrDefault(id);
        count = Math.Min(count, needed + 1);
        return new Good(id, clientId, new Price { gold = gold * (before * count + count * (count + 1) / 2) }, deliver)
        {
            count = count,
            isSold = count > needed,
        };
    }
}
