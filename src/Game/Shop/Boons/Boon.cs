using KX.Content;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop.Boons;

/// <summary>
/// Something that brings the player more for some days. Each kind derives a class, and a <see cref="BoonScreen"/> shows it. Those that are sold at
/// the market stand in the list of the <see cref="BoonSection"/>.
/// </summary>
/// <param name="figure">A picture of whoever does the work.</param>
internal abstract class Boon(PictureId figure, LocalizationKey title)
{
    public PictureId figure { get; } = figure;
    public LocalizationKey title { get; } = title;

    public abstract bool isRunning { get; }

    /// <summary>Seconds until the boon ends, or brings something again. Below 0 there is nothing to wait for.</summary>
    public abstract double secondsLeft { get; }

    /// <summary>The text for the time that is left, with a place for it.</summary>
    public virtual LocalizationKey timeText => "Shop|TimeLeft";

    /// <summary>What the boon has brought since it began.</summary>
    public abstract CargoTO[] brought { get; }

    /// <summary>What each day brings, or else what comes at once with the purchase. Empty if there is neither.</summary>
    public virtual BoonReward[] days => [];

    /// <summary>Takes what waits and costs nothing; null if there is nothing.</summary>
    public virtual Action<CostButtonComponent>? take => null;

    /// <summary>Whether the boon is seen at home now.</summary>
    public virtual bool isAtHome => isRunning || take != null;

    /// <summary>What the boon costs; null as long as nobody can buy it.</summary>
    public virtual CostTO[]? price => null;

    /// <summary>Whether the player can get the boon now, for a price or as a gift.</summary>
    public bool isOffered => !isRunning && (take != null || price != null);

    /// <summary>The price before, if the boon is cheaper now.</summary>
    public virtual CostTO[]? oldPrice => null;

    /// <summary>The same boon for a longer time, and less a day; null if nobody sells it so.</summary>
    public virtual ProductTO? longer => null;

    /// <summary>A product that has this boon and something else in it, for less than both cost apart.</summary>
    public virtual ProductTO? set => null;

    /// <summary>What lies at the end of the season's pass that is sold with this boon; null if none is.</summary>
    public virtual CargoTO? last => null;

    protected static LocalProfile player => SocialUtils.player;

    /// <summary>What the price buys.</summary>
    public virtual CargoTO[] goods => [];

    /// <summary>Writes what the boon gives.</summary>
    public abstract void Describe(TextComponent text);

    public virtual void NameGift(ButtonComponent button) => button.SetText("Boon|Take");

    /// <summary>Writes on the button what the price buys.</summary>
    public virtual void NamePurchase(ButtonComponent button) { }

    public virtual void NameLonger(ButtonComponent button) { }

    public virtual void Buy(CostButtonComponent button) { }

    public virtual void NameSet(ButtonComponent button) { }
}

/// <summary>Something that a boon brings on one of its days.</summary>
/// <param name="day">The number of the day; 0 for what comes at once, or lies far off at the end of a road.</param>
internal readonly record struct BoonReward(CargoTO reward, RewardState state, int day = 0);

/// <summary>The helpers who work for the player for some days. A press leads to what they do and what they want.</summary>
internal sealed class BoonSection() : ShopSection(ShopPlace.Premium, "Shop|Helpers", "icon/hammer", FeatureId.Season)
{
    public static readonly Boon[] boons = [new PremiumBoon(), new MineBoon()];

    protected override IEnumerable<Product> FindProducts()
        => from boon in boons
           where boon.isRunning || boon.isOffered
           select new Product([], boon.price ?? [], _ => BoonScreen.Open(boon))
           {
               face = ProductFace.Of<StandingFigureComponent>(figure => figure.picture = boon.figure),
               note = text => text.SetText(boon.title),
               way = boon.price == null && boon.take == null ? "Finder|Look" : default, // they are at work already
           };
}
