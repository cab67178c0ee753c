using Server.Economy;
using VL2.Gameplay;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Turns a match into all that it brings.</summary>
public static class Settling
{
    private const int MatchesRemembered = 20;

    /// <summary>A match counts once it is decided or old enough. Any other brings nothing and leaves no trace.</summary>
    public static MatchSpoils Settle(this Turn turn, MatchReport report)
    {
        var (rules, person, match) = (turn.economy.matches, turn.person, report.match);
        if (match.kind == MatchKind.Practice || !report.isDecided && match.GetSeconds() < rules.shortestSeconds) return new MatchSpoils();
        if (match.matchId != 0 && person.matches.Exists(earlier => earlier.matchId == match.matchId)) return new MatchSpoils();
        var hero = person.FindHero(report.heroId)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "Nobody can fight with a hero whom they don't have");
        var result = report.won ? rules.win : rules.defeat;
        var reward = new Reward { gold = result.gold, copies = result.copies, souls = result.souls, passPoints = result.passPoints };

        var spoils = new MatchSpoils
        {
            experience = result.experience,
            heroProgress = new HeroProgressTO { tokensBase = result.roadPoints },
            battlePassProgress = new BattlePassProgressTO { gameOutcomeTokens = result.passPoints },
            ratingProgress = match.kind == MatchKind.Rating ? Rate(turn, hero, report.won) : default,
            chestId = report.won ? (int)AddChest(person, rules) : 0,
            drop = turn.Grant(reward, hero),
        };
        hero.roadPoints += result.roadPoints;
        turn.AddExperience(result.experience);
        Remember(person, hero, report);
        return spoils;
    }

    private static ChestKind AddChest(Person person, Matches rules)
    {
        var chest = rules.chests[person.chestWins++ % rules.chests.Length];
        person.chests.Add(chest);
        return chest;
    }

    private static RatingTO Rate(Turn turn, OwnedHero hero, bool won)
    {
        var before = hero.eloRating;
        hero.eloRating = Change(hero.eloRating);
        hero.rating = Change(hero.rating);
        var season = turn.person.season;
        season.bestRating = Math.Max(season.bestRating, turn.person.GetRating());
        return new RatingTO { totalCups = hero.eloRating - before, heroRateCups = hero.eloRating - before };

        int Change(int rating) => Math.Max(0, won ? rating + turn.economy.ratings.win : rating - turn.economy.ratings.GetLoss(rating));
    }

    private static void Remember(Person person, OwnedHero hero, MatchReport report)
    {
        person.statistic.Add(report, person.season.id, person.GetRating());
        hero.statistic.Add(report, person.season.id, hero.eloRating);
        AddCounts(person, report);
        person.matches.Insert(0, report.match);
        if (person.matches.Count > MatchesRemembered) person.matches.RemoveAt(MatchesRemembered);
    }

    private static void AddCounts(Person person, MatchReport report)
    {
        if (person.counts.Length < PlayerStatistic.KeysCount) Array.Resize(ref person.counts, PlayerStatistic.KeysCount);
        for (var key = 0; key < Math.Min(report.counts.Length, person.counts.Length); key++)
            if (float.IsFinite(report.counts[key]))
                person.counts[key] = PlayerStatistic.Join((PlayerStatistic.Key)key, person.counts[key], report.counts[key]);
        // a single match doesn't count these
        if (report.won) person.counts[(int)PlayerStatistic.Key.MultiplayerWins]++;
    }
}
