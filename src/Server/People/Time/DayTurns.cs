namespace Server.People;

/// <summary>Processes the days that a player has missed, and opens their letters, at the beginning of each <see cref="Turn"/>.</summary>
internal static class DayTurns
{
    /// <summary>For how many days the rating is stored. The profile shows it as a chart.</summary>
    private const int RatingDays = 90;

    public static void CatchUp(this Turn turn)
    {
        turn.RaiseGathered(); // must be first, so that it doesn't also increase the numbers of copies and souls that are added below
        var quests = new QuestGiver(turn);
        quests.JoinLists();
        quests.ReplaceUnknown();
        turn.EndContests();
        PassDays(turn);
        turn.FinishArtifact();
        turn.RefundTree();
        turn.BringTreeLooks();
        turn.person.hasChanged |= turn.person.campaign.numbers.Refill();
        turn.person.hasChanged |= turn.person.campaign.NoteContent(turn.server.rulebook.contentMark, turn.person.clock);
        turn.person.hasChanged |= turn.person.campaign.CorrectTime(turn.person.joined, turn.person.clock.system);
        turn.person.hasChanged |= turn.person.CountMedals(); // for players who won medals before the server counted them
        turn.OpenLetters();
    }

    private static void PassDays(Turn turn)
    {
        var person = turn.person;
        var day = Calendar.GetDay(turn.now);
        if (person.today.number == 0) Begin(turn, day);
        if (person.today.number >= day) return;

        person.hasChanged = true;
        var lastDay = person.today.number;
        while (person.today.number < day) TurnDay(turn, Calendar.GetPeriod(day, turn.economy.seasonPass.seasonDays));
        HeroContest.EndWeeks(turn);
        person.activeDays++;
        person.dailyChests.Turn(day, turn.economy.gifts.daily);
        turn.LetJoin();
        foreach (var hero in person.heroes) new Bag(turn, hero).Tidy();
        turn.EndEvents();
        turn.Honour();
        turn.Stock();
        MerchantVisit.Prepare(turn);
        turn.RenewOffers(lastDay, day);
        new QuestGiver(turn).Renew();
    }

    private static void Begin(Turn turn, int day)
    {
        var person = turn.person;
        person.joined = turn.now;
        person.meetsPartsLater = true;
        person.today.number = day - 1;
        person.dailyChests.day = day;
        person.season.id = Calendar.GetPeriod(day, turn.economy.seasonPass.seasonDays);
        turn.Grant(turn.economy.start.reward);
        turn.LetJoin();
        person.chosenHero = person.heroes[0].clientId;
        person.heroes[0].deck = [.. turn.economy.start.deck];
        person.avatar = person.chosenHero;
        person.border = turn.economy.start.borders[0];
        turn.Offer(Economy.Offers.Occasion.Welcome);
    }

    /// <param name="running">The number of the current season. Players who have missed whole seasons go straight to this one.</param>
    private static void TurnDay(Turn turn, int running)
    {
        var person = turn.person;
        person.ratingDays.Add(person.GetRating());
        if (person.ratingDays.Count > RatingDays) person.ratingDays.RemoveAt(0);
        person.today.roulette.End(turn);
        person.today = new Today { number = person.today.number + 1 };
        foreach (var hero in person.heroes) hero.victoriesToday = 0;
        var season = Calendar.GetPeriod(person.today.number, turn.economy.seasonPass.seasonDays);
        if (season > person.season.id) SeasonEnd.Settle(turn, running);
    }
}
