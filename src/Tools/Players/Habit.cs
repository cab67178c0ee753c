using Tools.Players.Habits;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>
/// Something that simulated players do regularly. For a new feature, add a class that decides like a sensible player, and list it in <c>all</c>.
/// Habits run in the order of that list, so put those that matter most to players before others that spend the same money.
/// </summary>
internal abstract class Habit
{
    public static readonly Habit[] all =
    [
        new ConfirmNews(), new PlayCampaign(), new ChaseTroublemakers(), new TakeGifts(), new TakeFreeGoods(), new SpinRoulette(),
        new TakeQuestRewards(), new TakeRankingRewards(), new TakeBoons(), new OpenChests(), new TakeRoadRewards(),
        new OpenEventChests(), new VisitEvents(),
        new SpinWheel(), new SpinReels(), new SpinSmallWheel(), new FightTrials(), new BorrowLevels(), new PlayRuleBattles(), new BuyGraphRewards(),
        new ImproveHeroes(), new LearnSkills(),
        new DrawGear(), new WearGear(), new MergeGear(), new ForgeArtifacts(),
        new ImproveCards(), new BuyTreeSkills(),
        new BuyPass(), new BuyCampaignTreasures(), new BuyHeroes(), new BuySouls(), new BuyCopies(), new BuyMissingGold(), new BuyBoons(),
        new VisitMerchant(), new TakeOffers(), new BuyBargains(),
        new BuyLooks(), new BuyGems(),
    ];

    /// <summary>Gold that players keep for a hero's next level.</summary>
    protected const int GoldForLevel = 2000;

    /// <summary>The feature without which players can't do this; null if everybody can.</summary>
    public virtual FeatureId? feature => null;

    public abstract void Follow(Player player);
}
