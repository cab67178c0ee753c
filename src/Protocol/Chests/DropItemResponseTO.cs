using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>Everything that a player gets at once.</summary>
[LeavesOutNulls]
public sealed class DropItemResponseTO : OwnNewsTO, IAfterRead
{
    /// <summary>The id of the opened chest; 0 if the items didn't come from a chest.</summary>
    public int chestId;
    public CargoTO[]? slots;

    /// <summary>The name of the player who has sent the items; null if nobody has.</summary>
    public string? from;

    /// <summary>The reason in the player's language, if the server's owner has given one.</summary>
    public string? reason;

    /// <summary>Whether this is a refund, because the account's skill tree costs less now than the player has paid for it.</summary>
    public bool? skillsRebalance;

    /// <summary>Whether this is an additional reward, for a finished part of the account's skill tree whose reward is larger now.</summary>
    public bool? isForTree;

    /// <summary>The ended event in which the reward was still waiting; null for all other rewards.</summary>
    public EventEndTO? eventEnd;

    // Drops in older documents have a list for each kind of item instead.
    public CurrencyTO[]? currencies;
    public CardTO[]? cards;
    public SoulTO[]? souls;
    public EmotionTO[]? emotions;
    public int[]? heroes;
    public ChallengePoint[]? challengePoints;

    void IAfterRead.OnRead()
    {
        slots =
        [
            .. slots ?? [],
            .. (currencies ?? []).Select(money => GiftTable.Make(GiftType.Currency, money.clientId, money.count, money.subtype)),
            .. (cards ?? []).Select(card => GiftTable.Make(GiftType.Card, card.skillId, card.count)),
            .. (souls ?? []).Select(soul => GiftTable.Make(GiftType.Soul, soul.heroId, soul.count)),
            .. (emotions ?? []).Select(emotion => GiftTable.Make(GiftType.Emotion, emotion.id, 1)),
            .. (heroes ?? []).Select(hero => GiftTable.Make(GiftType.Hero, hero, 1)),
            .. (challengePoints ?? []).Select(points => GiftTable.Make(GiftType.ChallengePoint, points.challengeId, points.count)),
        ];
        (currencies, cards, souls, emotions, heroes, challengePoints) = (null, null, null, null, null, null);
    }

    /// <summary>How far a player has come in an event that is over.</summary>
    public sealed class EventEndTO : ModelTO
    {
        public string? name;
        public string? picture;

        /// <summary>The number of steps that the player has reached on the event's road, and the number of all steps.</summary>
        public int reached;
        public int steps;

        /// <summary>The remaining tokens, which were exchanged for gold.</summary>
        public int tokens;
    }

    /// <summary>A skill card in an older drop.</summary>
    public sealed class CardTO : ModelTO
    {
        public int skillId;
        public int count;
    }

    /// <summary>Hero souls in an older drop.</summary>
    public sealed class SoulTO : ModelTO
    {
        public int heroId;
        public int count;
    }

    /// <summary>An emotion in an older drop.</summary>
    public sealed class EmotionTO : ModelTO
    {
        public int id;
    }
}
