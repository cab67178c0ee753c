/*
 * Signs in a sample player whose heroes and cards are partly upgraded. SignIn has FillTables write
 * prices, unlock levels and leagues into the shared ServerTables, and then sets the profile, in
 * which Grow makes each hero. AdvancedSkillTrees provides the skill trees for both the tables and
 * the profile. Ranks and skill points are worked out by separate formulas on the two sides, so a
 * change to one side needs a look at the other.
 */
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using static VL2.ServerApi.HeroResponseTO.Hero;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Gallery.Scenes;

/// <summary>A player with upgraded heroes and cards, and the data tables that a server would send.</summary>
internal static class AdvancedPlayer
{
    /// <summary>
    /// The highest hero level, the ranks on a hero's road and the steps in each rank. Grow and
    /// Describe share them, so that a hero's progress has the same shape as the table.
    /// </summary>
    private const int Levels = 30, Ranks = 3, Steps = 4;

    /// <param name="learned">The number of levels that the player has learned in their own skill tree. Lower tiers are learned first.</param>
    /// <param name="points">Heroes learn skills only while at least this many skill points remain.</param>
    /// <param name="passes">The number of ranks on each hero's road for which the player has the pass.</param>
    /// <param name="look">The index of the skin that all heroes wear.</param>
    public static LocalProfile SignIn(int level = 13, int heroes = 6, int gold = 12_345, int runes = 85, int learned = 11, int souls = 12,
        int points = 3, int passes = 0, int look = 0)
    {
        // The sign-in comes first, because the player and their name are read from it below.
        AccountScenes.SignIn();
        FillTables();
        var player = SocialUtils.player;
        // Each hero after the first is two levels lower, but at least at level 1: level 13 and six
        // heroes give 13, 11, 9, 7, 5 and 3. Card levels and copies come from the id, so they vary
        // between cards but are the same on every run; card 8 has level 4 and 26 copies.
        player.SetInfo(new()
        {
            userId = 1,
            updateMask = (long)(ProfileRequestMask.Resources | ProfileRequestMask.Heroes | ProfileRequestMask.Skills | ProfileRequestMask.Passive
                | ProfileRequestMask.Emotions | ProfileRequestMask.Skins),
            name = player.userName,
            exp = 5200,
            heroClientId = 1,
            currencies = new CostResources(gold: gold, gems: 678, runes: runes).ToCurrencies(),
            skinRaceUnitParts = [new() { raceId = 1, skinIndex = 1, parts = 5, partsMax = ProfileSkin.AllParts }],
            availableEmotions = [1, 2, 3, 4, 5, 6, 8, 11],
            heroes = [.. Enumerable.Range(1, heroes).Select(hero => Grow(hero, int.Max(1, level - 2 * (hero - 1)), souls, points, passes, look))],
            skills = [.. DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => card.allowedSlot != SkillSlotType.None
                && !IsMissing(card.clientId))
                .Select(card =>
                    new UserSkillTO { id = card.clientId, clientId = card.clientId, level = 1 + card.clientId % 5, cards = card.clientId * 7 % 30 })],
            passive = AdvancedSkillTrees.LearnOwn(learned),
        });
        return player;
    }

    /// <summary>Whether the player doesn't have the card yet.</summary>
    private static bool IsMissing(int card) => card % 5 == 0;

    private static HeroClientTO Grow(int hero, int level, int souls, int points, int passes, int look)
    {
        // Ten levels make up a rank: level 10 still has rank 1, and level 11 has rank 2. This fits
        // Describe, where the entry for level 10 requires rank 2 to go on.
        var rank = 1 + (level - 1) / 10;
        // The road has 30 points per level, but the top level gets 2000, which is beyond the 1800
        // of the last step in Describe. Passes count from the first rank on, so 1 gives the pass
        // to rank 1 only.
        return new()
        {
            clientId = hero,
            level = level,
            rank = rank,
            rating = 30 * level,
            eloRating = 30 * level,
            ratingForVictory = 12,
            ratingForDefeat = level < 10 ? -8 : -12,
            souls = souls,
            emotions = [1, 2, 3, 4, 5, 6],
            skinHeroIndex = look,
            availableSkinHeroIndexes = [0, 1],
            availableSkinUnitIndexes = [0],
            availableSkinBuildingIndexes = [0, 1],
            daily = hero == 2 ? new() { type = (int)HeroAwardType.Gems, steps = [1, 1, 1], idx = 1 }
                : new() { type = (int)HeroAwardType.Gold, steps = [5, 5, 5], idx = 1 },
            passiveSkills = AdvancedSkillTrees.Learn(HeroesManager.GetInfo(hero)!, level, points),
            trophyRoad = new()
            {
                points = level < Levels ? level * 30 : 2000,
                ranks = [.. from part in Enumerable.Range(1, Ranks)
                            select new HeroTrophyRoadTO.RankTO { hasPass = part <= passes, rewards = new HeroTrophyRoadTO.StepTO[Steps] }],
            },
        };
    }

    private static void FillTables()
    {
        var heroes = HeroesManager.GetItems();
        var tables = ServerTables.instance;
        // Each entry of copies prices one card level, alike for every rarity: the second takes 12
        // cards, 144 gold and 10 runes, as the runes double each time. Each entry of ratings is
        // where the league of that index begins, so they must rise.
        int[] copies = [4, 12, 40, 200], ratings = [0, 50, 120, 220, 350];
        // The order of the heroes sets when they unlock: the first is there from the start, and
        // the second needs level 2.
        tables.heroes.data = new() { heroes = [.. heroes.Select((hero, index) => Describe(hero.clientId, unlockLevel: 1 + index))] };
        tables.skillsCraft.data = new()
        {
            items = [.. Enum.GetValues<CardRarity>().Select(rarity => new CraftDataSkillsTO.RarityTO
            {
                rarity = (byte)rarity,
                up = [.. copies.Select((count, level) => new CraftDataSkillsTO.ItemTO { cards = count, gold = count * 12, runes = 5 << level })],
            })],
        };
        // Uses the same rule as SignIn, so the cards that the player lacks are in the pool of the
        // chests.
        var missing = DatabaseManager.GetFiltered<HeroEquipSkillHeader>(card => IsMissing(card.clientId)).Select(card => card.clientId);
        tables.chests.data = new() { chestConfigs = [new() { cards = new() { newCards = new() { pool = [new() { skills = [.. missing] }] } } }] };
        tables.passiveSkills.data = AdvancedSkillTrees.Describe();
        tables.heroLeagues.data = new()
        {
            leaguesInfo = [.. ratings.Select((rating, league)
                => new HeroLeaguesDivisionGroupsTO.HeroLeaguesDivisionGroupTO { leagueId = league, eloFrom = rating })],
        };
    }

    /// <summary>
    /// An entry holds what leads from its level to the next, so level 30 has no costs. The sum of
    /// skillPoints must match the one in AdvancedSkillTrees.Learn. Every fifth level brings a
    /// shared modifier, level 5 the first and level 10 the second, or 0 when the hero has no more
    /// of them. The points on the road grow faster with each rank: 50 to 200 in the first, 500 to
    /// 800 in the second and 1350 to 1800 in the third.
    /// </summary>
    private static HeroResponseTO.Hero Describe(int hero, int unlockLevel) => new()
    {
        clientId = hero,
        unlocked = unlockLevel <= 1,
        unlockLevel = unlockLevel,
        joinCosts = [new() { currency = new(Currency.Gems, 80) }],
        upgrades = [.. Enumerable.Range(1, Levels).Select(level => new HeroLevelUpgrade
        {
            level = level,
            requiredRank = 1 + level / 10,
            skillPoints = level < 10 ? 1 : 2,
            modifier = level % 5 == 0 ? HeroesManager.GetInfo(hero)!.sharedModifiers.ElementAtOrDefault(level / 5 - 1)?.clientId ?? 0 : 0,
            upgradeCosts = level == Levels ? [] :
            [
                new() { currency = new(Currency.Gold, 30 + 30 * level) },
                new() { souls = new Soul { heroId = hero, count = 10 } },
            ],
            rewards = level % 10 == 9 ? [GiftKinds.Make(Currency.Gems, 10)] : [],
        })],
        trophyRoad = new()
        {
            ranks = [.. Enumerable.Range(0, Ranks).Select(rank => new HeroResponseTO.Hero.HeroTrophyRoad.Rank
            {
                pass = new()
                {
                    content = [GiftKinds.Make(GiftType.HeroTRPass, hero, 1 + rank)],
                    price = [new() { currency = new(Currency.Gems, 30) }],
                },
                steps = [.. Enumerable.Range(1, Steps).Select(step => new HeroResponseTO.Hero.HeroTrophyRoad.Step
                {
                    points = 100 * (rank * Steps + step) * (rank + 1) / 2,
                    cargoFree = CurrencyOf(step % 2 == 0 ? Currency.Gems : Currency.Gold, 5 * step),
                    cargoPass = step == Steps ? new() { type = (int)GiftType.Emotion, emotion = new() } : CurrencyOf(Currency.Gold, 30 * step),
                })],
            })],
        },
    };

    private static CargoTO CurrencyOf(Currency currency, int count) => new() { type = (int)GiftType.Currency, currency = new(currency, count) };
}
