using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>One reward entry: a gift kind and the gift object of that kind.</summary>
public sealed class CargoTO : ModelTO
{
    public int src;
    public int type;
    public string? text;
    public string? l10n;
    public CurrencyTO currency;
    public Chest? chest;
    public Soul? soul;
    public Card? card;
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
}
