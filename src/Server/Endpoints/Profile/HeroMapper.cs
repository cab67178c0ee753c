using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace Server.Endpoints;

/// <summary>Describes players' heroes to clients.</summary>
internal static class HeroMapper
{
    /// <summary>A hero as their own player sees them.</summary>
    public static HeroClientTO Of(CallContext context, OwnedHero hero)
    {
        var record = Of(context.server, hero);
        record.heroLeague = HeroLeagueMapper.OfOwn(context, hero);
        record.daily = GetDaily(context, hero);
        record.inventory = GearMapper.Of(context, hero);
        (record.skinHeroIndex, record.availableSkinHeroIndexes) = context.GetLooks(GiftType.SkinHero, hero);
        (record.skinUnitIndex, record.availableSkinUnitIndexes) = context.GetLooks(GiftType.SkinHeroUnit, hero);
        (record.skinBuildingIndex, record.availableSkinBuildingIndexes) = context.GetLooks(GiftType.SkinHeroBuilding, hero);
        return record;
    }

    public static HeroClientTO Of(GameServer server, OwnedHero hero) => new()
    {
        clientId = hero.clientId,
        level = hero.level,
        rank = hero.GetRank(server.economy.heroes),
        rating = hero.rating,
        eloRating = hero.eloRating,
        ratingForVictory = server.economy.ratings.GetChange(hero.eloRating, won: true),
        ratingForDefeat = server.economy.ratings.GetChange(hero.eloRating, won: false),
        souls = hero.souls,
        skills = [.. hero.GetChosenCards(server.records).Select(card => (long)card)],
        talentId = hero.talent,
        emotions = hero.emotions,
        passiveSkills = new PassiveTreeSkills
        {
            items = [.. server.rulebook.GetTree(hero.clientId).GetLearned(hero)
                .Select(skill => new PassiveTreeSkills.Item { skillId = skill.id, level = skill.level })],
            skillPoints = server.rulebook.GetTree(hero.clientId).CountPoints(hero),
        },
        stat = GetStatistic(hero),
        trophyRoad = GetRoad(server.economy, hero),
        victoriesToRank = CountVictories(server.economy, hero),
        inventory = EmptyRecordFactory.Of<HeroInventoryTO>(),
        heroLeague = EmptyRecordFactory.Of<HeroLeagueTO>(),
        meetsStronger = server.economy.matches.opponents.FindUnfairLevel(hero.level, hero.rating) > 0,
    };

    /// <summary>The heroes whose rating isn't shown yet, with the number of their rated matches.</summary>
    public static QualificationItemTO[] ShowQualifications(CallContext context)
    {
        var max = context.economy.ratings.qualification;
        return
        [
            .. from hero in context.person.heroes
               let count = hero.statistic.total.CountRated()
               where count < max
               select new QualificationItemTO { id = hero.clientId, heroId = hero.clientId, count = count, max = max },
        ];
    }

    /// <summary>A hero as other players see them.</summary>
    public static HeroClientTO OfOther(CallContext owner, OwnedHero hero) => new()
    {
        clientId = hero.clientId,
        level = hero.level,
        rank = hero.GetRank(owner.economy.heroes),
        rating = hero.rating,
        eloRating = hero.eloRating,
        skinHeroIndex = owner.GetLooks(GiftType.SkinHero, hero).worn,
        skinUnitIndex = owner.GetLooks(GiftType.SkinHeroUnit, hero).worn,
        skinBuildingIndex = owner.GetLooks(GiftType.SkinHeroBuilding, hero).worn,
        stat = GetStatistic(hero),
        heroLeague = HeroLeagueMapper.OfOwn(owner, hero),
        inventory = GearMapper.Of(owner, hero),
    };

    /// <summary>A hero's statistics, in total and for the latest season. Earlier seasons have a call of their own.</summary>
    private static StatisticTO GetStatistic(OwnedHero hero)
        => StatisticMapper.Of(new Statistic { total = hero.statistic.total, seasons = [.. hero.statistic.seasons.TakeLast(1)] });

    private static BattleDailyTO GetDaily(CallContext context, OwnedHero hero)
    {
        var rules = context.economy.matches.daily;
        var type = rules.GetType(hero.clientId, context.person.today.number);
        return new()
        {
            type = (int)type,
            steps = [.. Enumerable.Repeat(type == HeroAwardType.Gems ? rules.gems : rules.gold, rules.victories)],
            idx = Math.Min(hero.victoriesToday, rules.victories),
        };
    }

    private static int CountVictories(EconomyData economy, OwnedHero hero)
    {
        var win = economy.matches.win;
        var points = win.roadPoints + (hero.HasRankPass(economy.heroes) ? win.rankPassPoints : 0);
        return (int)Math.Ceiling((double)economy.heroes.CountMissingPoints(hero) / points);
    }

    private static HeroTrophyRoadTO GetRoad(EconomyData economy, OwnedHero hero) => new()
    {
        points = hero.roadPoints,
        ranks = [.. economy.heroes.road.Index().Select(rank => new HeroTrophyRoadTO.RankTO
        {
            hasPass = hero.passes.Contains(rank.Index + 1),
            rewards = [.. rank.Item.steps.Index().Select(step => new HeroTrophyRoadTO.StepTO
            {
                cargoFreeTaken = hero.roadTaken.Contains(HeroRoad.GetNumber(rank.Index + 1, step.Index)),
                cargoPassTaken = hero.passTaken.Contains(HeroRoad.GetNumber(rank.Index + 1, step.Index)),
            })],
        })],
    };
}
