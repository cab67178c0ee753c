using Stage.Texts;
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

    /// <summary>The hero's level; 0 for one whom their owner doesn't have.</summary>
    public int level => data.level;

    /// <summary>The part of the road on which the hero is, from 1.</summary>
    public int rank => data.rank;
    public int eloRating => data.eloRating;

    /// <summary>How many of their first rated battles the hero has fought. As long as there is something, it stands in place of the rating.</summary>
    public QualificationItemTO? qualification
        => Array.Find((owner as LocalUser)?.qualifications ?? [], item => item.heroId == heroId && item.count < item.max);

    /// <summary>How many points of rating the next rated victory brings; 0 where the server doesn't say it.</summary>
    public int ratingForVictory => data.ratingForVictory;
    public int ratingForDefeat => data.ratingForDefeat;

    /// <summary>Whether computer players are far above the hero, if nobody else comes.</summary>
    public bool meetsStronger => data.meetsStronger;

    /// <summary>The souls that are there for the next level.</summary>
    public int souls => data.souls;
    public int skinHeroIndex => data.skinHeroIndex;
    public int skinUnitIndex => data.skinUnitIndex;
    public int skinBuildingIndex => data.skinBuildingIndex;
    public int[] availableSkinHeroIndexes => data.availableSkinHeroIndexes ?? [];
    public int[] availableSkinUnitIndexes => data.availableSkinUnitIndexes ?? [];
    public int[] availableSkinBuildingIndexes => data.availableSkinBuildingIndexes ?? [];

    /// <summary>The hero before the last news. Whoever compares finds new skins and ranks.</summary>
    public HeroClientTO previous { get; private set; } = new();

    /// <summary>The emotions by their slots; 0 where there is none. The player's heroes show only emotions that the player has.</summary>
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

    /// <summary>The hero as their owner has dressed them.</summary>
    public SkinHeroInfo? skin => info?.GetLook(skinHeroIndex);

    public HeroTrophyRoad trophyRoad => new(data.trophyRoad, item.trophyRoad);

    /// <summary>Whether the next level waits for a higher rank.</summary>
    public bool needsRank => level < maxLevel && item.GetUpgradeInfo(level)?.requiredRank > rank;

    /// <summary>How many victories bring the rank for which the next level waits; 0 if it waits for none.</summary>
    public int victoriesToRank => data.victoriesToRank;

    public int maxLevel => item.maxLevel;

    /// <summary>The special rules that the hero's levels bring, also those that aren't reached yet.</summary>
    public SharedModifierTO[] sharedModifiers => item.GetAllSharedModifiers();

    /// <summary>How many souls the next level takes. An unknown hero joins for the souls of the first level.</summary>
    public int soulsMax => item.GetSoulsByLevel(level);

    public bool CanPlay() => level > 0;

    /// <summary>The number by which heroes are compared.</summary>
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
    /// <param name="canBuyInShop">Whether gold and gems can be missing, since the shop has them.</param>
    public bool IsUpgradeAvailable(LocalProfile payer, bool canBuyInShop = false)
    {
        if (!CanPlay()) return soulsMax > 0 && souls >= soulsMax;
        return level < maxLevel && !needsRank && item.GetUpgradeInfo(level) is { } upgrade
            && payer.CanSpend(upgrade.upgradeCosts ?? [], canBuyInShop);
    }
}

/// <summary>What a hero's first victories of a day over others bring beside the usual.</summary>
public sealed class BattleDaily(BattleDailyTO? data)
{
    private int[] steps => data?.steps ?? [];

    public HeroAwardType type => (HeroAwardType)(data?.type ?? 0);

    public ResourceType resource => type switch
    {
        HeroAwardType.Gold => ResourceType.Gold,
        HeroAwardType.Gems => ResourceType.Gems,
        _ => ResourceType.None,
    };

    /// <summary>Says in words what the victories bring, and how much of it is left.</summary>
    public string text => Localization.Get(type == HeroAwardType.Gems ? "MainMenu|DailyGems" : "MainMenu|DailyGold", GetValueMax() - GetValue());

    /// <summary>What the victories of today have brought so far.</summary>
    public int GetValue() => steps.Take(data?.idx ?? 0).Sum();

    /// <summary>Whether the next victory with the hero still brings something.</summary>
    public bool isLeft => type != HeroAwardType.None && GetValue() < GetValueMax();

    /// <summary>What the next victory with the hero brings.</summary>
    public int next => steps.ElementAtOrDefault(data?.idx ?? 0);

    /// <summary>All that the victories of a day can bring.</summary>
    public int GetValueMax() => steps.Sum();
}
