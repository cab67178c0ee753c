using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Shop;

/// <summary>What is bought one after the other: what the player has of it, and what follows.</summary>
internal sealed class OfferStepsComponent : ListComponent
{
    private const float StepSize = 52;

    public OfferStepsComponent()
    {
        template = () => new RewardItemComponent(StepSize);
        layout = new LineLayout(false, Theme.smallGap, Align.Center);
    }

    public void SetInfo(ProfileOffer offer)
    {
        active = offer.isInGroup;
        if (!active) return;
        Fill<RewardItemComponent>(offer.items.Length, (part, index) =>
        {
            var step = offer.items[index]!;
            part.SetInfo(step.product.content![0], GetState(offer, step));
        });
    }

    private static RewardState GetState(ProfileOffer offer, ProfileOfferItem item)
        => item.offer.purchaseCount > 0 ? RewardState.Taken : item == offer.next ? RewardState.Next : RewardState.Locked;
}
