using VL2.ServerApi;

namespace Server.People;

/// <summary>Whoever plays becomes more experienced, and each new level brings something.</summary>
internal static class Experience
{
    public static void AddExperience(this Turn turn, int amount)
    {
        var person = turn.person;
        var level = person.GetLevel();
        person.experience = (int)Math.Min(int.MaxValue, (long)person.experience + amount);
        while (level < person.GetLevel())
        {
            Tell(person.news, turn.Grant(turn.economy.levels.GetReward(++level)));
            turn.LetJoin();
        }
    }

    /// <summary>Tells somebody of a new level. With it they hear of money; all else is opened before them.</summary>
    private static void Tell(News news, DropItemResponseTO drop)
    {
        news.levelUps.Add(new LevelUpDropTO { gold = Take(Currency.Gold), gems = Take(Currency.Gems), runes = Take(Currency.Runes) });
        if (drop.slots!.Length > 0) news.drops.Add(drop);

        int Take(Currency currency)
        {
            var taken = drop.slots!.Where(cargo => cargo.currency.clientId == (int)currency).ToArray();
            drop.slots = [.. drop.slots!.Except(taken)];
            return taken.Sum(cargo => cargo.currency.count);
        }
    }
}
