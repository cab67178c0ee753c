using KX.Content;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop.Boons;

/// <summary>
/// Something that brings more for some days, as players see it. Each kind derives a class, and <see cref="BoonScreen"/> shows them all.
/// </summary>
/// <param name="figure">Somebody who works for it.</param>
internal abstract class Boon(PictureId figure, LocalizationKey title)
{
    public PictureId figure { get; } = figure;
    public LocalizationKey title { get; } = title;

    public abstract bool isRunning { get; }

    /// <summary>Until it ends, or brings something again. Below 0 there is nothing to wait for.</summary>
    public abstract double secondsLeft { get; }

    /// <summary>Says so, with a place for the time.</summary>
    public virtual LocalizationKey timeText => "Shop|TimeLeft";

    /// <summary>Since it has begun.</summary>
    public abstract CargoTO[] brought { get; }

    /// <summary>What comes on its days, if each brings something, or else with its price.</summary>
    public virtual (CargoTO reward, RewardState state)[] days => [];

    /// <summary>Gets what lies there and costs nothing. Null if there is nothing.</summary>
    public virtual Action<CostButtonComponent>? take => null;

    /// <summary>Whether it is worth a place at home now.</summary>
    public virtual bool isAtHome => isRunning || take != null;

    /// <summary>Null as long as nobody can buy it.</summary>
    public virtual CostTO[]? price => null;

    /// <summary>Before, if it is cheaper now.</summary>
    public virtual CostTO[]? oldPrice => null;

    /// <summary>The same together with something else, for less than both apart.</summary>
    public virtual ProductTO? set => null;

    protected static LocalProfile player => SocialUtils.player;

    /// <summary>What the price buys.</summary>
    public virtual CargoTO[] goods => [];

    /// <summary>What it gives.</summary>
    public abstract void Describe(TextComponent text);

    public virtual void NameGift(ButtonComponent button) => button.SetText("Boon|Take");

    /// <summary>What the player gets for the price.</summary>
    public virtual void NamePurchase(ButtonComponent button) { }

    public virtual void Buy(CostButtonComponent button) { }

    public virtual void NameSet(ButtonComponent button) { }
}
