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
            var reward = turn.economy.levels.GetReward(++level);
            turn.Grant(reward);
            person.news.levelUps.Add(new LevelUpDropTO { gold = reward.gold, gems = reward.gems, runes = reward.runes });
            turn.LetJoin();
        }
    }
}
