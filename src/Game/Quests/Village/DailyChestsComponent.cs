using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Quests;

/// <summary>The gifts of the day, taken one after the other. Their button stays where it is, so somebody in a hurry has them all at once.</summary>
internal sealed class DailyChestsComponent : WindowComponent
{
    private const float GiftSize = 60;

    private readonly ListComponent list = new()
    {
        template = () => new RewardItemComponent(GiftSize), layout = new LineLayout(false, Theme.smallGap),
    };

    public DailyChestsComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(list.Grow());
        foreach (var button in (ButtonComponent[])[twice, take]) Add(button.Align(Align.Center));
        take.SetText("Quests|TakeGift");
        take.SetCallback(() => Take(isTwice: false));
        twice.SetText("Quests|TakeTwice");
        twice.SetCallback(() => Take(isTwice: true));
    }

    public ButtonComponent take { get; } = new();

    /// <summary>For some gifts of a day.</summary>
    public ButtonComponent twice { get; } = new();

    public void UpdateInfo()
    {
        var gifts = QuestsManager.GetDaily();
        var items = gifts.items ?? [];
        var isOpen = QuestsManager.GetService().GetNotTakenGiftsCount() > 0;
        list.Fill<RewardItemComponent>(items.Length, (item, index) =>
        {
            var state = index < gifts.index ? RewardState.Taken : index == gifts.index && isOpen ? RewardState.Ready : RewardState.Far;
            item.SetInfo(items[index].cargo!, state, () => Take(isTwice: false));
        });
        take.SetShown(isOpen);
        twice.SetShown(isOpen && QuestsManager.CanDoubleGift());
    }

    /// <summary>Somebody in a hurry can press once more in the moment before the button goes after the last one.</summary>
    private void Take(bool isTwice)
    {
        var next = QuestsManager.GetDaily().index;
        if (next < list.Count) QuestsManager.TakeDaily(list.GetItem<RewardItemComponent>(next), isTwice);
    }
}
