using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Shop;

/// <summary>What an offer brings now. Of several things the first is chosen, until the player takes another or gives it back.</summary>
internal sealed class OfferContentComponent : WindowComponent
{
    private readonly ListComponent rewards = new()
    {
        template = () => new RewardItemComponent(hasCaption: !WindowSystem.isLow),
        layout = new LineLayout(false, Theme.gap, Align.Center),
    };
    private readonly ListComponent choices = new()
    {
        template = () => new ConstructorOfferItemComponent(), layout = new LineLayout(false, Theme.smallGap, Align.Center),
    };
    private ProfileOfferItem[] items = [];

    public OfferContentComponent()
    {
        layout = new LineLayout(true, 0);
        Add(rewards);
        Add(choices);
    }

    /// <summary>The player has chosen something, or given it back.</summary>
    public event Action? Chosen;

    /// <summary>None once the player has given it back.</summary>
    public ProfileOfferItem? chosen { get; private set; }

    public void SetInfo(ProfileOffer offer)
    {
        var before = chosen?.product.id;
        items = offer.hasChoice ? [.. offer.items.OfType<ProfileOfferItem>()] : [offer.next!];
        chosen = Array.Find(items, item => item.product.id == before) ?? items[0];
        (rewards.active, choices.active) = (items.Length == 1, items.Length > 1);
        if (rewards.active)
        {
            var content = items[0].product.content!;
            rewards.Fill<RewardItemComponent>(content.Length, (part, index) => part.SetInfo(content[index]));
        }
        else ShowChoices();
    }

    private void ShowChoices() => choices.Fill<ConstructorOfferItemComponent>(items.Length, (part, index) =>
    {
        part.SetInfo(items[index].product.content!, () => Choose(part, items[index]));
        if (items[index] == chosen) part.SetSelectedState(true);
        else part.SetAvailableToSelectState(isAvailable: true); // it takes the place of the other
    });

    private void Choose(ConstructorOfferItemComponent part, ProfileOfferItem item)
    {
        chosen = chosen == item ? null : item;
        ShowChoices();
        if (chosen != null) part.Explain();
        Chosen?.Invoke();
    }
}
