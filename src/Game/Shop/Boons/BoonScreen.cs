using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Shop.Boons;

/// <summary>
/// What a boon gives, until when, and what it has brought so far. The window stays open when the boon ends, and takes nothing by itself.
/// </summary>
public sealed partial class BoonScreen : Container
{
    private Boon boon = null!;

    internal static void Open(Boon boon) => WindowSystem.Show<BoonScreen>(screen => screen.OnParametersPass(boon));

    internal void OnParametersPass(Boon boon) => this.boon = boon;

    public override void OnInit()
    {
        base.OnInit();
        take.SetCallback(() => boon.take?.Invoke(take));
        buy.SetCallback(() => boon.Buy(buy));
        buySet.SetCallback(() => PurchasesManager.Buy(buySet, boon.set!.id));
        this.Follow(Refresh, CallbackEventType.PremiumChanged, CallbackEventType.MinesChanged, CallbackEventType.ShopChanged,
            CallbackEventType.ChallengesChanged);
    }

    public override WindowObject? GetNavigationDefault() => take.active ? take : buy.active ? buy : base.GetNavigationDefault();

    private void Refresh()
    {
        title.SetText(boon.title);
        figure.picture = boon.figure;
        boon.Describe(text);
        time.SetTime(() => boon.secondsLeft, boon.timeText, Refresh);
        var rewards = boon.days;
        days.active = rewards.Length > 0;
        days.Fill<RewardItemComponent>(rewards.Length,
            (item, index) => item.SetInfo(rewards[index].reward, rewards[index].state, () => boon.take?.Invoke(take)));
        take.active = boon.take != null;
        brought.active = !take.active && (boon.isRunning || boon.brought.Length > 0); // above the button it would read as what a press brings
        brought.SetInfo(boon.brought);
        if (take.active) boon.NameGift(take);
        ShowSet();
        buy.active = boon.price != null;
        if (!buy.active) return;
        buy.SetInfo(boon.price!, boon.oldPrice);
        buy.goods = boon.goods;
        boon.NamePurchase(buy);
    }

    private void ShowSet()
    {
        var set = boon.set;
        buySet.active = set != null;
        if (set == null) return;
        buySet.SetInfo(set.price!, set.oldPrice);
        buySet.goods = set.content;
        boon.NameSet(buySet);
    }
}
