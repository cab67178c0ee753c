/*
 * Applies the same two checks to the contests of hero leagues, the season-end ladder, and the race
 * and daily tournament of each event that has them.
 */
namespace Server.Economy;

/// <summary>Each place of a contest needs a prize, and an event with a tournament needs a battle.</summary>
internal sealed class ContestValidator : EconomyValidator
{
    protected override void Check()
    {
        Check(economy.heroLeagues);
        Check(economy.ratings.seasonEnd.ladder);
        foreach (var rules in economy.events)
        {
            if (rules.race != null) Check(rules.race);
            if (rules.tournament == null) continue;
            Check(rules.tournament.daily);
            Expect(rules.battle != null, rules, "An event with a tournament needs a \"battle\"", nameof(Event.battle));
        }
    }

    private void Check(Contest contest)
    {
        var places = contest.prizes.Select(prize => prize.place).ToArray();
        // Comparing the places with their sorted, distinct copy demands a strict rise but allows
        // gaps: 1, 5, 20 passes for a contest with 20 places, while 1, 5, 5 fails. Without prizes,
        // the last place counts as 0.
        Expect(places.SequenceEqual(places.Order().Distinct()) && places.LastOrDefault() == contest.places, contest,
            $"The places of the prizes must rise, and end with {contest.places}", nameof(Contest.prizes));
        Expect(contest.mostPeople <= contest.places, contest, "A contest can't have more players than places", nameof(Contest.people));
    }
}
