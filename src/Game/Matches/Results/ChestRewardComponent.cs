using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>The chest that a match has brought, as a button. It hops until it is opened.</summary>
internal sealed class ChestRewardComponent : ButtonComponent, ICountedUp
{
    private const float HopPause = 1.2f;

    /// <summary>
    /// The greatest numbers of rewards that fit into the place of the chest: with names, and as small pictures with the names in their tooltips.
    /// </summary>
    private const int MaxNamed = 3, MaxFound = 8;

    /// <summary>The widths of a reward from the chest, with a name beside the picture and without.</summary>
    private const float FoundWidth = 156, SmallWidth = 70;

    private readonly Group place = new();
    private readonly PictureId picture;
    private SuccessPictureComponent? chest;
    private float toHop = HopPause;
    private bool isOpened;

    /// <param name="info">The record of the chest; null for a type unknown to this version of the game.</param>
    public ChestRewardComponent(ChestInfo? info)
    {
        picture = info?.iconResource ?? "icon/chest";
        (kind, isHarmless) = (ButtonKind.Next, true);
        layout = LineLayout.Column(0, Align.Center);
        padding = (6, 0, 6, 4 + ButtonSurface.Lip);
        Add(place.Size(1.5f * GainComponent.PictureSize, 1.5f * GainComponent.PictureSize).Align(Align.Center));
        Add(label); // below the chest
        SetText("MainMenu|OpenChest");
        this.MinWidth(GainComponent.Width).MaxWidth(GainComponent.Width).Align(Align.Center);
        this.Margin(((FoundWidth - GainComponent.Width) / 2, 0)); // the rewards beside the chest don't move when it is opened
    }

    public void CountUp(bool isCounting) => chest ??= place.AddPart(new SuccessPictureComponent(picture));

    /// <param name="next">The button that closes the window and continues. It isn't the main button until the chest is opened.</param>
    /// <param name="leadsOn">Whether the main button of the chest's window also presses <paramref name="next"/>. Going back doesn't.</param>
    public void OfferBefore(ButtonComponent next, bool leadsOn)
    {
        next.kind = ButtonKind.Quiet;
        if (WindowInput.Selected == next) WindowInput.Select(this);
        SetCallback(() =>
        {
            var isSelected = WindowInput.Selected == this;
            ChestsManager.UseCargo(0, this, found =>
            {
                if (found != null) SetOpened(found);
                kind = isOpened ? ButtonKind.Bare : ButtonKind.Quiet;
                next.kind = ButtonKind.Next; // a chest that can't be opened now waits in the main menu
                if (!isSelected) return;
                WindowInput.Select(next);
                WindowInput.IgnoreKeysBriefly(); // otherwise a hasty second press on the chest would press the next button
            }, leadsOn ? () => next.OnClick() : null);
        });
    }

    /// <summary>Replaces the chest by its contents. If there are none to show, or too many, the chest turns grey instead.</summary>
    private void SetOpened(Gain[] found)
    {
        isOpened = true;
        SetCallback(null);
        foreach (var gain in found) FindInParents<GainsComponent>()!.Explain(gain.lesson);
        if (found.Length is > 0 and <= MaxFound)
        {
            place.active = label.active = false;
            this.MinWidth(FoundWidth).MaxWidth(FoundWidth).Margin(0);
            var isNamed = found.Length <= MaxNamed;
            var things = AddPart(new Group { layout = isNamed ? LineLayout.Column(0) : new GridLayout(SmallWidth, 0) });
            foreach (var gain in found) things.AddPart(new RewardFromChestComponent(gain, isNamed)).motion.Appear();
            return;
        }
        CountUp(isCounting: false);
        chest!.colorMode = ColorMode.Grey;
        SetText("Gain|Opened");
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (chest == null || isOpened) return;
        toHop -= Frame.UnscaledDeltaTime;
        if (toHop > 0) return;
        toHop = HopPause;
        chest.motion.Hop();
    }
}

/// <summary>One of the rewards from a chest, shown small.</summary>
internal sealed class RewardFromChestComponent : WindowComponent
{
    private const float PictureSide = 38, SmallSide = 30;

    public RewardFromChestComponent(Gain gain, bool isNamed)
    {
        layout = LineLayout.Row(4);
        padding = (0, 3);
        purpose = gain.purpose;
        var side = isNamed ? PictureSide : SmallSide;
        Add(new ImageComponent { picture = gain.picture }.Size(side, side).Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        if (gain.amount != 0) texts.Add(new TextComponent { role = TextRole.Strong, maxLines = 1, bestFit = true }).SetValue(gain.amount, "{0:+#,0}");
        if (!isNamed) return;
        texts.Add(new TextComponent { role = GainComponent.captionRole, maxLines = 2, bestFit = true })
            .SetText(() => gain.purpose is { } tell ? Localization.Get(tell().name) : gain.title());
    }
}
