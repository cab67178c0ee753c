using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>Everything that one grant produced.</summary>
[LeavesOutNulls]
public sealed class DropItemResponseTO : OwnNewsTO, IAfterRead
{
    /// <summary>The chest that was opened for it; 0 if there was none.</summary>
    public int chestId;
    public CargoTO[]? slots;

    /// <summary>Who has sent it; null if nobody has.</summary>
    public string? from;

    /// <summary>The reason in the player's language, if the server's owner has given one.</summary>
    public string? reason;

    /// <summary>A refund, because the player's own tree costs less now than they have paid for it.</summary>
    public bool? skillsRebalance;

    /// <summary>An addition, because a part of that tree which they have finished has a larger reward now.</summary>
    public bool? isForTree;

    /// <summary>The reward was still waiting in an event that is over.</summary>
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

    /// <summary>How far somebody has come in an event.</summary>
    public sealed class EventEndTO : ModelTO
    {
        public string? name;
        public string? picture;

        /// <summary>The steps that were reached on its road, out of all.</summary>
        public int reached;
        public int steps;

        /// <summary>Tokens that were left, and have become gold.</summary>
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
