using Tools.Players.Habits;

namespace Tools.Players;

/// <summary>
/// Something that players do whenever they look at their game. A new feature adds a class that decides as a sensible person would, and its
/// line here: a habit that spends something comes after those that are more important to players.
/// </summary>
internal abstract class Habit
{
    public static readonly Habit[] all =
    [
        new HearNews(), new PlayCampaign(), new ChaseTroublemakers(), new TakeGifts(), new TakeFreeGoods(), new TurnRoulette(), new TakeQuests(),
        new TakePlaces(), new TakeBoons(), new OpenChests(), new WalkRoads(), new VisitEvents(), new TurnWheel(), new SpinReels(),
        new SpinSmallWheel(), new FightTrials(), new BorrowLevels(), new WinByRules(), new ChooseRewards(),
        new ImproveHeroes(), new LearnSkills(),
        new DrawGear(), new WearGear(), new MergeGear(), new ForgeArtifacts(),
        new ImproveCards(), new GrowTree(),
        new BuyPass(), new BuyTreasures(), new BuyHeroes(), new BuySouls(), new BuyCopies(), new BuyMissingGold(), new BuyBoons(),
        new VisitMerchant(), new TakeOffers(), new BuyBargains(),
        new BuyLooks(), new ChangeGold(),
    ];

    /// <summary>More gold than this isn't needed for the next level.</summary>
    protected const int GoldForLevel = 2000;

    public abstract void Follow(Player player);
}
