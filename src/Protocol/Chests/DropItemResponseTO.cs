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

    /// <summary>Why it comes, in the player's language, if whoever runs the server has said so.</summary>
    public string? reason;

    /// <summary>The player's own tree costs less now than they had paid for it.</summary>
    public bool? skillsRebalance;

    /// <summary>A part of that tree which they have finished ends with more now.</summary>
    public bool? isForTree;

    /// <summary>The reward was still waiting in an event that is over.</summary>
    public EventEndTO? eventEnd;

    // Drops that wait in older documents of people have a list for each kind of things instead.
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

        /// <summary>Steps of its road, of so many.</summary>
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
