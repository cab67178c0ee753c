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
        layout = new LineLayout(false, Theme.smallGap, Stage.Windows.Align.Center);
    }

    public void SetInfo(ProfileOffer offer)
    {
        active = offer.isInGroup;
        if (active) Fill<RewardItemComponent>(offer.items.Length, (part, index) => part.SetInfo(offer.items[index]!.data.cargoes![0], GetState(offer, offer.items[index]!)));
    }

    private static RewardState GetState(ProfileOffer offer, ProfileOfferItem item)
        => item.offer.purchaseCount > 0 ? RewardState.Taken : item == offer.next ? RewardState.Next : RewardState.Locked;
}
