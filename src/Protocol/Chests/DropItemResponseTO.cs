using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>Items that a player receives together, such as the contents of a chest.</summary>
[LeavesOutNulls]
public sealed class DropItemResponseTO : OwnNewsTO, IAfterRead
{
    /// <summary>The id of the opened chest's kind; 0 if the items didn't come from a chest.</summary>
    public int chestId;
    public CargoTO[]? slots;

    /// <summary>The number of campaign medals that have earned the items; null if they weren't earned with medals.</summary>
    public int? medals;

    /// <summary>The name of the player who has sent the items; null if nobody has.</summary>
    public string? from;

    /// <summary>The title of the server's news item that has brought the items; null for all other items.</summary>
    public string? reason;

    /// <summary>Whether this is a refund, because the account's skill tree costs less now than the player has paid for it.</summary>
    public bool? skillsRebalance;

    /// <summary>Whether the items were added later to a reward of the account's skill tree that the player had already taken.</summary>
    public bool? isForTree;

    /// <summary>The ended event from which the items come; null for all other items.</summary>
    public EventEndTO? eventEnd;

    // Documents from older versions have a list for each kind of item instead of the slots.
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
            .. (currencies ?? []).Select(money => GiftKinds.Make(GiftType.Currency, money.clientId, money.count, money.subtype)),
            .. (cards ?? []).Select(card => GiftKinds.Make(GiftType.Card, card.skillId, card.count)),
            .. (souls ?? []).Select(soul => GiftKinds.Make(GiftType.Soul, soul.heroId, soul.count)),
            .. (emotions ?? []).Select(emotion => GiftKinds.Make(GiftType.Emotion, emotion.id, 1)),
            .. (heroes ?? []).Select(hero => GiftKinds.Make(GiftType.Hero, hero, 1)),
            .. (challengePoints ?? []).Select(points => GiftKinds.Make(GiftType.ChallengePoint, points.challengeId, points.count)),
        ];
        (currencies, cards, souls, emotions, heroes, challengePoints) = (null, null, null, null, null, null);
    }

    /// <summary>How far a player has come in an event that is over.</summary>
    public sealed class EventEndTO : ModelTO
    {
        public string? name;
        public string? picture;

        /// <summary>The number of the event's steps that the player has reached, and the number of all its steps.</summary>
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
