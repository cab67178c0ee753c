using Server.Economy;
using VL2.Gameplay;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Turns a match into all that it brings.</summary>
public static class Settling
{
    private const int MatchesRemembered = 20;

    /// <summary>A match counts once it is decided or old enough. Any other brings nothing and leaves no trace.</summary>
    public static MatchSpoils Settle(this Turn turn, MatchReport match)
    {
        var (rules, person) = (turn.economy.matches, turn.person);
        if (match.kind == MatchKind.Practice || !match.isDecided && match.seconds < rules.shortestSeconds) return new MatchSpoils();
        if (match.matchId != 0 && person.matches.Exists(earlier => earlier.matchId == match.matchId)) return new MatchSpoils();
        var hero = person.FindHero(match.heroId)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "Nobody can fight with a hero whom they don't have");
        var result = match.won ? rules.win : rules.defeat;
        var reward = new Reward { gold = result.gold, copies = result.copies, souls = result.souls, passPoints = result.passPoints };

        var spoils = new MatchSpoils
        {
            experience = result.experience,
            heroProgress = new HeroProgressTO { tokensBase = result.roadPoints },
            battlePassProgress = new BattlePassProgressTO { gameOutcomeTokens = result.passPoints },
            ratingProgress = match.kind == MatchKind.Rating ? Rate(turn, hero, match.won) : default,
            chestId = match.won ? (int)AddChest(person, rules) : 0,
            drop = turn.Grant(reward, hero),
        };
        hero.roadPoints += result.roadPoints;
        turn.AddExperience(result.experience);
        Remember(person, hero, match);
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

    private static void Remember(Person person, OwnedHero hero, MatchReport match)
    {
        person.statistic.Add(match, person.season.id, person.GetRating());
        hero.statistic.Add(match, person.season.id, hero.eloRating);
        AddCounts(person, match);
        person.matches.Insert(0, new PlayedMatch
        {
            matchId = match.matchId,
            kind = match.kind,
            mapId = match.mapId,
            begin = match.begin,
            end = match.end,
            winMode = match.winMode,
            players = match.players,
        });
        if (person.matches.Count > MatchesRemembered) person.matches.RemoveAt(MatchesRemembered);
    }

    private static void AddCounts(Person person, MatchReport match)
    {
        if (person.counts.Length < PlayerStatistic.KeysCount) Array.Resize(ref person.counts, PlayerStatistic.KeysCount);
        for (var key = 0; key < Math.Min(match.counts.Length, person.counts.Length); key++)
            if (float.IsFinite(match.counts[key]))
                person.counts[key] = PlayerStatistic.Join((PlayerStatistic.Key)key, person.counts[key], match.counts[key]);
        // a single match doesn't count these
        if (match.won) person.counts[(int)PlayerStatistic.Key.MultiplayerWins]++;
    }
}
