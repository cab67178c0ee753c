using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Gives the rewards of quests.</summary>
internal sealed class QuestRewards(CallContext context)
{
    private readonly Quests rules = context.economy.quests;
    private readonly Person person = context.person;

    /// <summary>How many matches the player has won this season. Certain numbers of wins bring a reward.</summary>
    public int CountWins()
    {
        var season = person.statistic.seasons.Find(season => season.id == person.season.id);
        return season?.groups.GetValueOrDefault(MatchGroup.All)?.wins ?? 0;
    }

    public DropItemResponseTO Take(Quest quest, Reward reward)
    {
        if (!quest.IsDone(rules, person)) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The quest isn't done yet");
        if (quest.taken) throw new RefusedException(ErrorCode.ALREADY_HAVE, "This was taken before");
        quest.taken = true;
        return context.Grant(reward);
    }

    public DropItemResponseTO TakeWinReward(int step)
        => context.GrantOnce(person.season.winsTaken, step, CountWins() >= rules.wins[step].wins, rules.wins[step].reward);

    /// <summary>Gives all rewards for quests and wins of the season that the player has earned but not taken.</summary>
    public void TakeAllOfSeason(RewardGrant grant)
    {
        foreach (var quest in person.season.quests.Where(quest => !quest.taken && quest.IsDone(rules, person)))
        {
            quest.taken = true;
            grant.Add(rules.season.GetReward(quest));
        }
        foreach (var (step, wins) in rules.wins.Index())
            if (CountWins() >= wins.wins && person.season.winsTaken.Add(step)) grant.Add(wins.reward);
    }
}
