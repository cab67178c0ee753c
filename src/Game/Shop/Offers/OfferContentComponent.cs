using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Shop;

/// <summary>What an offer brings now. Of several things the first ones are chosen, until the player takes others or gives one back.</summary>
internal sealed class OfferContentComponent : WindowComponent
{
    private readonly ListComponent rewards = new()
    {
        template = () => new OfferedWareComponent(),
        layout = new LineLayout(false, Theme.gap, Align.Center),
    };
    private readonly ListComponent choices = new()
    {
        template = () => new ConstructorOfferItemComponent(), layout = new LineLayout(false, Theme.smallGap, Align.Center),
    };
    private ProfileOfferItem[] items = [];
    private List<ProfileOfferItem> selected = [];
    private int most;

    public OfferContentComponent()
    {
        layout = new LineLayout(true, 0);
        Add(rewards);
        Add(choices);
    }

    /// <summary>The player has chosen something, or given it back.</summary>
    public event Action? Chosen;

    /// <summary>As many as the price is for; none as long as the player has chosen fewer.</summary>
    public ProfileOfferItem[] chosen => selected.Count == most ? [.. selected] : [];

    public void SetInfo(ProfileOffer offer)
    {
        var before = selected.Select(item => item.product.id).ToArray();
        items = offer.hasChoice ? [.. offer.items.OfType<ProfileOfferItem>()] : [offer.next!];
        most = int.Min(items.Length, int.Max(1, offer.data.maxIndexesBuyCount));
        selected = [.. items.Where(item => before.Contains(item.product.id))];
        if (selected.Count == 0) selected = [.. items.Take(most)];
        (rewards.active, choices.active) = (items.Length == 1, items.Length > 1);
        if (rewards.active)
        {
            var content = items[0].product.content!;
            rewards.Fill<OfferedWareComponent>(content.Length, (part, index) => part.SetInfo(content[index]));
        }
        else ShowChoices();
    }

    private void ShowChoices() => choices.Fill<ConstructorOfferItemComponent>(items.Length, (part, index) =>
    {
        part.SetInfo(items[index].product.content!, () => Choose(part, items[index]));
        if (selected.Contains(items[index])) part.SetSelectedState(true);
        else part.SetAvailableToSelectState(isAvailable: true); // it takes the place of the one that was chosen first
    });

    private void Choose(ConstructorOfferItemComponent part, ProfileOfferItem item)
    {
        var isGivenBack = selected.Remove(item);
        if (!isGivenBack) selected = [.. selected.Skip(selected.Count == most ? 1 : 0), item];
        ShowChoices();
        if (!isGivenBack) part.Explain();
        Chosen?.Invoke();
    }
}
