using Stage.Texts;
using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Profiles;

/// <summary>A player's hero and their progress.</summary>
public sealed class ProfileHero
{
    private UserProfile owner = new();
    private HeroClientTO data = new();

    public int heroId => data.clientId;

    /// <summary>The hero's level; 0 if the owner doesn't have the hero.</summary>
    public int level => data.level;

    /// <summary>The hero's rank on their reward track, counted from 1.</summary>
    public int rank => data.rank;
    public int eloRating => data.eloRating;

    /// <summary>
    /// The hero's progress in the qualification battles; null if they are complete or the hero belongs to another player. It is shown in place of the
    /// rating.
    /// </summary>
    public QualificationItemTO? qualification
        => Array.Find((owner as LocalUser)?.qualifications ?? [], item => item.heroId == heroId && item.count < item.max);

    /// <summary>How many rating points the hero gains by a victory in the next rated match; 0 if the server hasn't sent it.</summary>
    public int ratingForVictory => data.ratingForVictory;
    public int ratingForDefeat => data.ratingForDefeat;

    /// <summary>Whether the hero would meet computer players of a much higher level if no other players are found.</summary>
    public bool meetsStronger => data.meetsStronger;

    /// <summary>The souls collected for the next level.</summary>
    public int souls => data.souls;
    public int skinHeroIndex => data.skinHeroIndex;
    public int skinUnitIndex => data.skinUnitIndex;
    public int skinBuildingIndex => data.skinBuildingIndex;
    public int[] availableSkinHeroIndexes => data.availableSkinHeroIndexes ?? [];
    public int[] availableSkinUnitIndexes => data.availableSkinUnitIndexes ?? [];
    public int[] availableSkinBuildingIndexes => data.availableSkinBuildingIndexes ?? [];

    /// <summary>The data before the last update, used to detect a new rank.</summary>
    public HeroClientTO previous { get; private set; } = new();

    /// <summary>The id of the emotion in each slot; 0 for an empty slot.</summary>
    public int[] emotions => owner is LocalUser player
        ? [.. (data.emotions ?? []).Select(emotion => player.availableEmotions.Contains(emotion) ? emotion : 0)]
        : data.emotions ?? [];

    public BattleDaily daily => new(data.daily);
    public ProfileStatistic statistic { get; } = new();
    public int gamesCount => statistic.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games);
    public ProfileHeroLeague heroLeague { get; } = new();
    public ProfileHeroSkills skills { get; private set; } = new(new(), new(), null);
    public ProfileHeroInventory heroInventory { get; private set; } = new(new(), 0);

    /// <summary>The server's general data about the hero.</summary>
    public HeroItem item => HeroesManager.GetItem(heroId);

    /// <summary>The hero's record at the current level.</summary>
    public HeroInfo? info => HeroesManager.GetInfo(heroId, level);

    /// <summary>The hero in the skin that the owner has chosen.</summary>
    public SkinHeroInfo? skin => info?.GetLook(skinHeroIndex);

    public HeroTrophyRoad trophyRoad => new(data.trophyRoad, item.trophyRoad);

    /// <summary>Whether the hero must reach a higher rank before the next level.</summary>
    public bool needsRank => level < maxLevel && item.GetUpgradeInfo(level)?.requiredRank > rank;

    /// <summary>The number of victories still needed for the rank that the next level requires; 0 if the hero has that rank.</summary>
    public int victoriesToRank => data.victoriesToRank;

    public int maxLevel => item.maxLevel;

    /// <summary>The bonuses that this hero brings to all heroes of the player, including those of levels that this hero hasn't reached.</summary>
    public SharedModifierTO[] sharedModifiers => item.GetAllSharedModifiers();

    /// <summary>The number of souls needed for the next level. For a hero who hasn't joined yet, it is the number for level 2.</summary>
    public int soulsMax => item.GetSoulsByLevel(level);

    public bool CanPlay() => level > 0;

    /// <summary>Returns the number by which heroes are sorted.</summary>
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
        var hasChanged = DeepComparison.HasChanged(this.data, data);
        var isNew = heroId == 0;
        previous = isNew ? data : this.data;
        (this.owner, this.data) = (owner, data);
        statistic.SetInfo(data.stat);
        heroLeague.SetInfo(owner, data.heroLeague);
        skills = new(owner.skills, data, info);
        if (previous.clientId != heroId || isNew) heroInventory = new(owner, heroId);
        if (hasChanged) heroInventory.SetData(data.inventory);
        if (previous.rank != rank) owner.RaiseCallback(CallbackEventType.HeroRankChanged);
        return hasChanged;
    }

    /// <summary>
    /// Returns the highest level for which the hero's rank and the player's resources are sufficient; the current level if the hero can't grow now.
    /// </summary>
    public int GetAffordableLevel(LocalProfile payer)
    {
        var top = CanPlay() ? item.GetMaxLevel(rank) : 0;
        var costs = new List<CostTO>();
        for (var next = level; next < top; next++)
        {
            costs.AddRange(item.GetCostByLevel(next));
            if (!payer.CanSpend(costs)) return next;
        }
        return int.Max(level, top);
    }

    /// <summary>
    /// Whether the hero's rank and the player's resources are sufficient for the next level. For a hero who hasn't joined yet, only the souls count.
    /// </summary>
    /// <param name="canBuyInShop">Whether missing gold and gems are ignored, since the player can buy them in the shop.</param>
    public bool IsUpgradeAvailable(LocalProfile payer, bool canBuyInShop = false)
    {
        if (!CanPlay()) return soulsMax > 0 && souls >= soulsMax;
        return level < maxLevel && !needsRank && item.GetUpgradeInfo(level) is { } upgrade
            && payer.CanSpend(upgrade.upgradeCosts ?? [], canBuyInShop);
    }
}

/// <summary>The additional rewards for a hero's first online victories of the day.</summary>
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

    /// <summary>Describes the rewards, and how much of them is left.</summary>
    public string text => Localization.Get(type == HeroAwardType.Gems ? "MainMenu|DailyGems" : "MainMenu|DailyGold", GetValueMax() - GetValue());

    /// <summary>Returns how much additional gold or gems today's victories have brought so far.</summary>
    public int GetValue() => steps.Take(data?.idx ?? 0).Sum();

    /// <summary>Whether the next victory with the hero still brings an additional reward.</summary>
    public bool isLeft => type != HeroAwardType.None && GetValue() < GetValueMax();

    /// <summary>How much additional gold or gems the next victory brings.</summary>
    public int next => steps.ElementAtOrDefault(data?.idx ?? 0);

    /// <summary>Returns the total of all rewards of a day.</summary>
    public int GetValueMax() => steps.Sum();
}
