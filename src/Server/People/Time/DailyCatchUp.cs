namespace Server.People;

/// <summary>Processes the days that a player has missed, and opens their letters, at the beginning of each <see cref="CallContext"/>.</summary>
internal static class DailyCatchUp
{
    /// <summary>For how many days the rating is stored. The profile shows it as a chart.</summary>
    private const int RatingDays = 90;

    public static void CatchUp(this CallContext context)
    {
        context.MigrateLevelPrices(); // must be first, so that it doesn't also increase the numbers of copies and souls that are added below
        var quests = new QuestGiver(context);
        quests.JoinLists();
        quests.ReplaceUnknown();
        context.EndContests();
        PassDays(context);
        context.KeepGems();
        context.FinishArtifact();
        context.ReturnRewards();
        context.RefundTree();
        context.BringTreeLooks();
        context.BringLateHeroes();
        context.person.hasChanged |= context.person.campaign.numbers.Refill();
        context.person.hasChanged |= context.person.campaign.NoteContent(context.server.rulebook.contentHash, context.person.clock);
        context.person.hasChanged |= context.person.campaign.CorrectTime(context.person.joined, context.person.clock.system);
        context.person.hasChanged |= context.person.CountMedals(); // for players who won medals before the server counted them
        context.OpenLetters();
    }

    private static void PassDays(CallContext context)
    {
        var person = context.person;
        var day = Calendar.GetDay(context.now);
        if (person.today.number == 0) Begin(context, day);
        if (person.today.number >= day) return;

        person.hasChanged = true;
        var lastDay = person.today.number;
        if (person.activeDays > 0) context.KeepGifts();
        while (person.today.number < day) StartNextDay(context, Calendar.GetPeriod(day, context.economy.seasonPass.seasonDays));
        HeroLeague.EndWeeks(context);
        person.activeDays++;
        person.dailyChests.Turn(day, context.economy.gifts.daily);
        context.AddJoiningHeroes();
        foreach (var hero in person.heroes) new Bag(context, hero).RemoveMisfits();
        context.EndEvents();
        context.AwardTrophies();
        context.RestockMarket();
        MerchantVisit.Prepare(context);
        context.RenewOffers(lastDay, day);
        new QuestGiver(context).Renew();
    }

    private static void Begin(CallContext context, int day)
    {
        var person = context.person;
        person.joined = context.now;
        person.featureSchedule = FeatureUnlocks.Schedule;
        person.today.number = day - 1;
        person.dailyChests.day = day;
        person.season.id = Calendar.GetPeriod(day, context.economy.seasonPass.seasonDays);
        context.Grant(context.economy.start.reward);
        context.AddJoiningHeroes();
        person.chosenHero = person.heroes[0].clientId;
        person.heroes[0].deck = [.. context.economy.start.deck];
        person.avatar = person.chosenHero;
        person.border = context.economy.start.borders[0];
        context.Offer(Economy.Offers.Occasion.Welcome);
    }

    /// <param name="running">The number of the current season. Players who have missed whole seasons go straight to this one.</param>
    private static void StartNextDay(CallContext context, int running)
    {
        var person = context.person;
        person.ratingDays.Add(person.GetRating());
        if (person.ratingDays.Count > RatingDays) person.ratingDays.RemoveAt(0);
        person.today.roulette.End(context);
        person.today = new DailyData { number = person.today.number + 1 };
        foreach (var hero in person.heroes) hero.victoriesToday = 0;
        var season = Calendar.GetPeriod(person.today.number, context.economy.seasonPass.seasonDays);
        if (season > person.season.id) SeasonEnd.Settle(context, running);
    }
}
