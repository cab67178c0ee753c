using Server.Economy;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>Shows rewards before somebody has them, as they stand on roads and in shops.</summary>
public static class Cargoes
{
    /// <param name="hero">Whose souls and cards they are; 0 when chance will choose.</param>
    public static CargoTO[] Of(EconomyData economy, Reward reward, int hero = 0)
    {
        reward = economy.worth.Today(reward);
        List<CargoTO> cargoes = [.. Money.Of(reward).Select(part => new CargoTO
        {
            type = (int)Type.Currency,
            currency = new CurrencyTO(part.currency, part.count),
        })];
        if (reward.copies > 0) cargoes.Add(new() { type = (int)Type.Card, card = new Card { heroId = hero, count = reward.copies } });
        if (reward.souls > 0) cargoes.Add(new() { type = (int)Type.Soul, soul = new Soul { heroId = hero, count = reward.souls } });
        if (reward.emotions > 0) cargoes.Add(new() { type = (int)Type.Emotion, emotion = new Emotion() });
        if (reward.chest != ChestKind.None) cargoes.Add(OfChest(reward.chest));
        if (reward.passPoints > 0)
            cargoes.Add(new()
            {
                type = (int)Type.ChallengePoint,
                challengePoint = new ChallengePoint { challengeId = ChallengesTO.BattlePass, count = reward.passPoints },
            });
        return [.. cargoes];
    }

    /// <summary>For the road of the day's or the week's tasks.</summary>
    public static CargoTO OfTokens(MetaQuestType tasks, int count) => tasks == MetaQuestType.WEEKLY
        ? new() { type = (int)Type.MetaQuestWeeklyTokens, metaQuestWeeklyTokens = new() { value = count } }
        : new() { type = (int)Type.MetaQuestDailyTokens, metaQuestDailyTokens = new() { value = count } };

    public static CargoTO OfChest(ChestKind kind) => new() { type = (int)Type.Chest, chest = new Chest { id = (int)kind, count = 1 } };
}
