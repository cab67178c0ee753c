/*
 * Builds the title and caption of an unlocked card at once, but leaves the place for the picture
 * empty. The first CountUp fills that place and starts no counting of its own. If the slot is then
 * still the next one in UnlockedSlots, it is marked as introduced.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>The card in the slot that a victory has unlocked. It counts as introduced as soon as it is visible.</summary>
internal sealed class NewCardGainComponent : WindowComponent, ICountedUp
{
    private const float Width = 244;

    private readonly int slot;
    private readonly DeckCard card;
    private readonly Group place = new();

    public NewCardGainComponent(int slot, DeckCard card)
    {
        (this.slot, this.card) = (slot, card);
        purpose = card.Describe;
        layout = LineLayout.Row(Theme.smallGap);
        Add(place.Size(GainComponent.PictureSize, GainComponent.PictureSize).Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(new TextComponent { role = TextRole.Strong, maxLines = 1, bestFit = true }).SetText(card.info.GetTitle());
        texts.Add(new TextComponent { role = GainComponent.captionRole, maxLines = 2, bestFit = true })
            .SetText(card.rarity == null ? "Gain|NewTalent" : "Gain|NewCard");
        this.Width(Width).Align(Align.Center);
    }

    public void CountUp(bool isCounting)
    {
        // The filled place doubles as the sign that the picture is already there, so a repeated
        // call neither adds a second one nor marks a slot again.
        if (place.Children.Count > 0) return;
        place.AddPart(new SuccessPictureComponent(card.info.GetIconResource(IconSize.Normal)));
        if (UnlockedSlots.next == slot) UnlockedSlots.MarkIntroduced();
    }
}
