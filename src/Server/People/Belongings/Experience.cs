using VL2.ServerApi;

namespace Server.People;

/// <summary>Gives players experience, and a reward for each new level.</summary>
internal static class Experience
{
    public static void AddExperience(this CallContext context, int amount)
    {
        var person = context.person;
        var level = person.GetLevel();
        person.experience = (int)Math.Min(int.MaxValue, (long)person.experience + amount);
        while (level < person.GetLevel())
        {
            var grant = RewardGrant.For(context, FeatureId.PlayerLevel);
            grant.Add(context.economy.levels.GetReward(++level));
            if (!grant.isEmpty) AddNews(person.news, grant.ToRecord());
            context.AddJoiningHeroes();
        }
    }

    /// <summary>
    /// Tells the player of a new level. The message about the level contains gold, gems and runes, and all other rewards come as a separate drop.
    /// </summary>
    private static void AddNews(News news, DropItemResponseTO drop)
    {
        var money = drop.slots!.ToLookup(cargo => (Currency)cargo.currency.clientId, cargo => cargo.currency.count);
        news.levelUps.Add(new LevelUpDropTO
        {
            gold = money[Currency.Gold].Sum(), gems = money[Currency.Gems].Sum(), runes = money[Currency.Runes].Sum(),
        });
        drop.slots = [.. drop.slots!.Where(cargo => (Currency)cargo.currency.clientId is not (Currency.Gold or Currency.Gems or Currency.Runes))];
        if (drop.slots.Length > 0) news.drops.Add(drop);
    }
}
