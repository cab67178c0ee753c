using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Seasons;

/// <summary>The gifts of which each pass brings the next one: those that the player has had, that which comes now, and all behind it.</summary>
internal sealed class PassGiftsComponent : WindowComponent
{
    private readonly ListComponent gifts;

    public PassGiftsComponent(float giftSize)
    {
        layout = new LineLayout(false, Theme.gap);
        Add(new TextComponent { maxLines = 3, bestFit = true }.Grow().Align(Align.Stretch, Align.Center))
            .SetText("Season|PassGifts");
        gifts = Add(new ListComponent { template = () => new RewardItemComponent(giftSize), layout = new LineLayout(false, Theme.smallGap) });
    }

    public void Refresh()
    {
        var challenges = SocialUtils.player.challenges;
        var (all, next) = (challenges.passGifts, challenges.passGift);
        active = all.Length > 1;
        gifts.Fill<RewardItemComponent>(all.Length, (item, index) =>
        {
            var cargo = all[index].cargoes![0];
            item.SetInfo(cargo, cargo == next ? RewardState.Next : all[index].isCollected ? RewardState.Taken : RewardState.Far);
        });
    }
}
