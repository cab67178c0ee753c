using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>A reward: its type, and the gift in the field for this type.</summary>
[LeavesOutNulls]
public sealed class CargoTO : ModelTO, IAfterRead
{
    public int src;
    public int type;
    public string? text;
    public string? l10n;
    public CurrencyTO currency;
    public Chest? chest;
    public Soul? soul;
    public Card? card;

    /// <summary>A card that the player can take into battles of an event.</summary>
    public Card? booster;
    public SkillPoint? skillPoint;
    public Avatar? avatar;
    public Border? border;
    public Trophy? trophy;
    public Emotion? emotion;
    public Rating? rating;
    public QuestPoints? questPoints;
    public MetaQuestTokens? metaQuestDailyTokens;
    public MetaQuestTokens? metaQuestWeeklyTokens;
    public ChallengePoint? challengeToken;
    public ChallengePoint? challengePoint;
    public SkinHero? skinHero;
    public SkinHeroUnit? skinHeroUnit;
    public SkinHeroBuilding? skinHeroBuilding;
    public SkinGroup? skinRaceUnit;
    public Artifact? artifact;
    public SkinRaceUnitPart? skinRaceUnitPart;
    public CampaignEpisode? campaignEpisode;
    public Premium? premiumPeriod;
    public EventPass? eventPass;
    public Hero? hero;
    public Glyph? glyph;
    public ArtifactShard? artifactShard;
    public Feature? feature;
    public HeroTrophyRoadPass? heroTrophyRoadPass;
    public HeroInventoryItem? inventoryItem;

    /// <summary>Whether both rewards have the same type. Currencies must also be the same, and belong to the same event.</summary>
    public bool IsTypeEquals(CargoTO target) => type == target.type
        && (type != (int)GiftType.Currency || (currency.clientId, currency.subtype) == (target.currency.clientId, target.currency.subtype));

    /// <summary>Older records have a separate type for each currency, which is replaced by the common type here.</summary>
    void IAfterRead.OnRead()
    {
        if ((GiftType)type is GiftType.Gold or GiftType.Gems or GiftType.Runes or GiftType.SpareParts or GiftType.LiveActivityToken)
            type = (int)GiftType.Currency;
    }
}
