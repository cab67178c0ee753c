namespace Server.People;

/// <summary>Gives players the trophies that they have earned by won campaigns, achievements, their highest league, and invited friends.</summary>
internal static class TrophyAwards
{
    public static void AwardTrophies(this CallContext context)
    {
        foreach (var trophy in FindEarned(context)) context.AwardTrophies(trophy);
    }

    /// <summary>Gives somebody a trophy, unless they have it already.</summary>
    public static void AwardTrophies(this CallContext context, Trophy trophy)
    {
        if (!context.HasTrophy(trophy.id)) context.Grant([trophy]);
    }

    private static IEnumerable<Trophy> FindEarned(CallContext context)
    {
        var (person, economy) = (context.person, context.economy);
        var lands = from land in economy.campaign.honours
                    where Conquest.GetAll(context).Any(conquest => conquest.number == land.campaign && conquest.IsWon(land.difficulty))
                    select land.trophy;
        var deeds = from goal in economy.quests.goals.Index()
                    from deed in goal.Item.honours
                    where person.quests.achievements.GetValueOrDefault(goal.Index) >= deed.level
                    select deed.trophy;
        var friends = person.brought.Count(friend => friend.stays);
        var company = economy.company.honours.Where(honour => friends >= honour.friends).Select(honour => honour.trophy);
        var best = economy.ratings.GetLeague(person.statistic.total.rating);
        return [.. lands, .. deeds, .. company, .. economy.ratings.honours.Where(league => best >= league.league).Select(league => league.trophy)];
    }
}
