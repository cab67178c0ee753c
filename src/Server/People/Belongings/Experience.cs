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
            var money = turn.Grant(turn.economy.levels.GetReward(++level)).slots!.Select(cargo => cargo.currency).ToArray();
            person.news.levelUps.Add(new LevelUpDropTO { gold = Count(Currency.Gold), gems = Count(Currency.Gems), runes = Count(Currency.Runes) });
            turn.LetJoin();

            int Count(Currency currency) => money.Where(part => part.clientId == (int)currency).Sum(part => part.count);
        }
    }
}
