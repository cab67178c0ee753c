using KX.Content;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop.Boons;

/// <summary>A temporary bonus, such as premium or the mine. A <see cref="BoonScreen"/> describes it.</summary>
/// <param name="figure">The picture of the helper who represents the bonus.</param>
internal abstract class Boon(PictureId figure, LocalizationKey title)
{
    public PictureId figure { get; } = figure;
    public LocalizationKey title { get; } = title;

    public abstract bool isRunning { get; }

    /// <summary>Seconds until the boon ends or grants the next reward; negative if there is nothing to wait for.</summary>
    public abstract double secondsLeft { get; }

    /// <summary>The text with a placeholder for the remaining time.</summary>
    public virtual LocalizationKey timeText => "Shop|TimeLeft";

    /// <summary>The rewards that the boon has granted since it began.</summary>
    public abstract CargoTO[] brought { get; }

    /// <summary>The rewards that the boon's window lists, for example one for each day.</summary>
    public virtual BoonDayReward[] days => [];

    /// <summary>Takes all available rewards; null if there are none.</summary>
    public virtual Action<CostButtonComponent>? take => null;

    /// <summary>Whether the boon is shown in the main menu.</summary>
    public virtual bool isInMainMenu => isRunning || take != null;

    /// <summary>The price; null if the boon isn't for sale.</summary>
    public virtual CostTO[]? price => null;

    /// <summary>Whether the player doesn't have the boon, but can get it for a price or for free.</summary>
    public bool isOffered => !isRunning && (take != null || price != null);

    /// <summary>The usual price, if the boon is cheaper now; otherwise null.</summary>
    public virtual CostTO[]? oldPrice => null;

    /// <summary>The same boon for a longer time; null if it isn't sold.</summary>
    public virtual ProductTO? longer => null;

    /// <summary>A bundle of this boon and something else; null if it isn't sold.</summary>
    public virtual ProductTO? set => null;

    /// <summary>The last reward of the season's pass, if the pass is sold in a bundle with this boon; otherwise null.</summary>
    public virtual CargoTO? last => null;

    protected static LocalProfile player => SocialUtils.player;

    /// <summary>What the player gets for the <see cref="price"/>.</summary>
    public virtual CargoTO[] goods => [];

    /// <summary>Describes the effect of the boon.</summary>
    public abstract string Describe();

    public virtual void LabelGift(ButtonComponent button) => button.SetText("Boon|Take");

    /// <summary>Sets the text of the purchase button.</summary>
    public virtual void LabelPurchase(ButtonComponent button) { }

    public virtual void LabelExtension(ButtonComponent button) { }

    public virtual void Buy(CostButtonComponent button) { }

    public virtual void LabelSet(ButtonComponent button) { }
}

/// <summary>A reward of a boon, with the day on which it is granted.</summary>
/// <param name="day">The number of the day, starting with 1; 0 if the reward doesn't belong to a day.</param>
internal readonly record struct BoonDayReward(CargoTO reward, RewardState state, int day = 0);

/// <summary>The shop section with premium and the mine. Each is represented by a helper, and a press on the helper opens the description.</summary>
internal sealed class BoonSection() : ShopSection(MarketSection.Premium, "Shop|Helpers", "icon/hammer", FeatureId.Season)
{
    public static readonly Boon[] boons = [new PremiumBoon(), new MineBoon()];

    protected override IEnumerable<Product> FindProducts()
        => from boon in boons
           where boon.isRunning || boon.isOffered
           select new Product([], boon.price ?? [], _ => BoonScreen.Open(boon))
           {
               display = ProductDisplay.Of<StandingFigureComponent>(figure => figure.picture = boon.figure),
               note = text => text.SetText(boon.title),
               way = boon.price == null && boon.take == null ? "Finder|Look" : default, // otherwise the button would say that the boon is free
           };
}
