using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Profiles;

/// <summary>One hero, as far as somebody has come with them.</summary>
public sealed class ProfileHero
{
    private UserProfile owner = new();
    private HeroClientTO data = new();

    public int heroId => data.clientId;

    /// <summary>0 for a hero whom they don't have.</summary>
    public int level => data.level;

    /// <summary>From 1: the part of the road on which the hero is.</summary>
    public int rank => data.rank;
    public int eloRating => data.eloRating;

    /// <summary>How the next rated match changes it: by nothing where the server doesn't say it.</summary>
    public int ratingForVictory => data.ratingForVictory;
    public int ratingForDefeat => data.ratingForDefeat;

    /// <summary>Computer players are far above them, if nobody else comes.</summary>
    public bool meetsStronger => data.meetsStronger;

    /// <summary>For the next level.</summary>
    public int souls => data.souls;
    public int skinHeroIndex => data.skinHeroIndex;
    public int skinUnitIndex => data.skinUnitIndex;
    public int skinBuildingIndex => data.skinBuildingIndex;
    public int[] availableSkinHeroIndexes => data.availableSkinHeroIndexes ?? [];
    public int[] availableSkinUnitIndexes => data.availableSkinUnitIndexes ?? [];
    public int[] availableSkinBuildingIndexes => data.availableSkinBuildingIndexes ?? [];

    /// <summary>The hero before the last news: who compares finds new skins and ranks.</summary>
    public HeroClientTO previous { get; private set; } = new();

    /// <summary>By their slots; 0 where there is none. The player's heroes show only emotions that the player has.</summary>
    public int[] emotions => owner is LocalUser player
        ? [.. (data.emotions ?? []).Select(emotion => player.availableEmotions.Contains(emotion) ? emotion : 0)]
        : data.emotions ?? [];

    public BattleDaily daily => new(data.daily);
    public ProfileStatistic statistic { get; } = new();
    public int gamesCount => statistic.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games);
    public ProfileHeroLeague heroLeague { get; } = new();
    public ProfileHeroSkills skills { get; private set; } = new(new(), new(), null);
    public ProfileHeroInventory heroInventory { get; private set; } = new(new(), 0);

    /// <summary>What the server says of all who have this hero.</summary>
    public HeroItem item => HeroesManager.GetItem(heroId);

    /// <summary>The hero's record at the level that is reached.</summary>
    public HeroInfo? info => HeroesManager.GetInfo(heroId, level);

    /// <summary>As their owner has dressed them.</summary>
    public SkinHeroInfo? skin => info?.GetLook(skinHeroIndex);

    public HeroTrophyRoad trophyRoad => new(data.trophyRoad, item.trophyRoad);

    /// <summary>How many bring the rank for which the next level waits; 0 if it waits for none.</summary>
    public int victoriesToRank => data.victoriesToRank;

    public int maxLevel => item.maxLevel;

    /// <summary>The special rules that the hero's levels bring, also those that aren't reached yet.</summary>
    public SharedModifierTO[] sharedModifiers => item.GetAllSharedModifiers();

    /// <summary>What the next level takes. An unknown hero joins for the souls of the first level.</summary>
    public int soulsMax => item.GetSoulsByLevel(level);

    public bool CanPlay() => level > 0;

    /// <summary>How much the hero has of that by which they are compared.</summary>
    public int Count(SortingMode mode) => mode switch
    {
        SortingMode.Games => gamesCount,
        SortingMode.Wins => statistic.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Victories),
        SortingMode.Level => level,
        _ => eloRating,
    };

    /// <returns>Whether anything has changed.</returns>
    public bool SetInfo(UserProfile owner, HeroClientTO data)
    {
        var isNews = RecordNews.IsNews(this.data, data);
        var isNew = heroId == 0;
        previous = isNew ? data : this.data;
        (this.owner, this.data) = (owner, data);
        statistic.SetInfo(data.stat);
        heroLeague.SetInfo(owner, data.heroLeague);
        skills = new(owner.skills, data, info);
        if (previous.clientId != heroId || isNew) heroInventory = new(owner, heroId);
        if (isNews) heroInventory.SetData(data.inventory);
        if (previous.rank != rank) owner.RaiseCallback(CallbackEventType.HeroRankChanged);
        return isNews;
    }

    /// <summary>Whether the next level can be had now, rank and price included.</summary>
    /// <param name="canBuyInShop">Gold and gems can be missing, since the shop has them.</param>
    public bool IsUpgradeAvailable(LocalProfile payer, bool canBuyInShop = false)
    {
        if (!CanPlay()) return soulsMax > 0 && souls >= soulsMax;
        return level < maxLevel && item.GetUpgradeInfo(level) is { } upgrade
            && rank >= upgrade.requiredRank && payer.CanSpend(upgrade.upgradeCosts ?? [], canBuyInShop);
    }
}
