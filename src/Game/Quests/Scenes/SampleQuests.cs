using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.MetaQuestsTO;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests.Scenes;

/// <summary>Sample quests in the form in which a server sends them, some of them completed.</summary>
internal static class SampleQuests
{
    private const int SecondsOfDay = 20_000;

    /// <summary>The id of the quest that premium has added.</summary>
    private const int Premium = 7;

    /// <summary>The id of the quest with the most season points.</summary>
    private const int Precious = 6;

    /// <param name="hasMore">Whether there are additional quests for premium and for the season's pass.</param>
    public static QuestsResponseTO Describe(int giftsTaken, bool hasMore = false) => new()
    {
        quests =
        [
            DescribeOwn(1, QuestTO.OfHero, 1, 4, hero: 3), Describe(2, QuestSlot.DAILY, 6, 24, 24), DescribeOwn(3, QuestTO.OfCard, 7, 10, card: 1),
            Describe(4, QuestSlot.SEASON, 3, 3, 80), Describe(5, QuestSlot.SEASON, 10, 16_000, 16_000), Describe(6, QuestSlot.SEASON, 5, 77, 120),
            .. hasMore ? new[] { Describe(Premium, QuestSlot.DAILY, 4, 9, 28), Describe(8, QuestSlot.SEASON, 4, 11, 64) } : [],
            .. new[] { 5, 15, 30, 50 }.Select((wins, step) => Describe(11 + step, QuestSlot.COMPLEX, 1, int.Min(wins, 22), wins)),
            DescribeLastOfChain(16),
        ],
        daily = new()
        {
            index = giftsTaken,
            secs = giftsTaken == 3 ? SecondsOfDay : 0,
            items = [new() { cargo = Make(GiftType.Gold, 30) }, new() { cargo = Make(GiftType.Runes, 3) }, new() { cargo = Make(GiftType.Gems, 1) }],
        },
        secondsLeftForDaily = SecondsOfDay,
        secondsLeftForSeason = 1_500_000,
        settings = new() { dailySlots = 3, seasonSlots = 3, seasonSlotsPass = 5 },
        seasonQueueSize = 3,
        rerollPrice = 10,
        replacePrice = 3,
    };

    /// <param name="quests">The number of daily quests that the player has completed so far.</param>
    /// <param name="matches">The number of matches that the player has fought.</param>
    public static MetaQuestsTO DescribeTasks(int quests, int matches) => new()
    {
        dailyQuests = [],
        weeklyQuests = quests < 5 ? []
            : [Describe(2, MetaQuestType.WEEKLY, 3, 108), Describe(4, MetaQuestType.WEEKLY, 72, 72), Describe(8, MetaQuestType.WEEKLY, 0, 120)],
        achievements = [.. Enumerable.Range(1, 10)
            .Select(goal => Describe(goal, MetaQuestType.ACHIEVEMENT, int.Min(240, goal * 5 / 4 * matches), 240, level: quests < 5 ? 0 : goal % 5))],
        dailyGloryPath = DescribeRoad(),
        weeklyGloryPath = DescribeRoad(),
        dailyTokens = int.Min(20, quests * 10),
        weeklyTokens = quests < 5 ? 0 : 10,
        secondsLeftForDaily = SecondsOfDay,
        secondsLeftForWeekly = 300_000,
        dailyQuestsToUnlockWeeklyQuest = 5,
        dailyQuestsCompleted = quests,
        gamesToUnlockDailyQuest = 3,
    };

    private static GloryPathStepTO[] DescribeRoad()
        => [.. Enumerable.Range(1, 5).Select(step => new GloryPathStepTO { tokens = step * 10, cargo = Make(GiftType.Gold, step * 10) })];

    private static QuestTO Describe(int id, QuestSlot slot, int clientId, int progress, int goal) => new()
    {
        id = id, slot = slot, placeIndex = id, clientId = clientId, progress = progress, maxProgress = goal,
        premium = id == Premium, questPoints = id == Precious ? 30 : 20, dailyTokens = slot == QuestSlot.DAILY ? 10 : 0,
        cargo = slot == QuestSlot.SEASON ? CraftManager.MakeCargo(GiftType.Chest, 12, 1) : Make(GiftType.Gold, slot == QuestSlot.DAILY ? 20 : 50),
    };

    private static QuestTO DescribeLastOfChain(int id)
    {
        var quest = Describe(id, QuestSlot.COMPLEX, 1, 22, 80);
        quest.things = [CraftManager.MakeCargo(GiftType.Chest, 13, 1), .. quest.things];
        return quest;
    }

    /// <summary>Describes a quest for one of the player's heroes or cards.</summary>
    private static QuestTO DescribeOwn(int id, int clientId, int progress, int goal, int hero = 0, int card = 0)
    {
        var quest = Describe(id, QuestSlot.DAILY, clientId, progress, goal);
        (quest.heroId, quest.skillId) = (hero, card);
        return quest;
    }

    private static MetaQuestTO Describe(int goal, MetaQuestType type, int progress, int needed, int level = 0) => new()
    {
        id = goal, clientId = goal, placeIndex = goal, type = type, progress = progress, maxProgress = needed, levels = 5, currentLevel = level,
        rewards = type != MetaQuestType.WEEKLY ? [Make(GiftType.Gems, 3)]
            : [Make(GiftType.Gold, 50), Make(GiftType.MetaQuestWeeklyTokens, 10), Make(GiftType.SkinRaceUnitPart, 1)],
    };

    private static CargoTO Make(GiftType type, int count) => CraftManager.MakeCargo(type, 0, count);
}
