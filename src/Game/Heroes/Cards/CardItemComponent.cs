using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>A button that shows a card. A check mark means that the player takes the card into battle.</summary>
public class CardItemComponent : ButtonComponent
{
    /// <summary>Sizes relative to the card's height.</summary>
    private const float Mark = 0.26f, Radius = 0.1f;

    /// <summary>The title is shown if the component is at least this many times as wide as the card.</summary>
    private const float Wide = 1.6f;
    private const float Shine = 6;

    private readonly CardComponent view;

    /// <summary>The name beside the card, if there is enough room.</summary>
    private readonly TextComponent title;
    private CardState progress;

    /// <param name="titles">The titles of neighbouring cards, which share one font size.</param>
    public CardItemComponent(SharedFontSize? titles = null)
    {
        kind = ButtonKind.Bare;
        layout = StackLayout.instance;
        padding = 0;
        box.minimum = Vector2.zero;
        view = Add(new CardComponent(titles) { active = false });
        title = Add(new TextComponent { role = TextRole.Strong, bestFit = true, sharedFontSize = titles, maxLines = 2, active = false });
    }

    public DeckCard? card { get; private set; }

    /// <summary>The card's level; 0 if no level is shown.</summary>
    public int level => progress.level;

    public bool isChosen { get; set; }

    public bool isTaken { get; set; }

    public override string? description => card == null ? null
        : $"card \"{Localization.Get(card.info.GetTitle())}\"{(progress.level > 0 ? $" level {progress.level}" : "")}"
            + (progress.isMissing ? " missing" : "") + (progress.canGrow ? " can grow" : "") + (progress.isNew ? " new" : "")
            + (progress.isWanted ? " wanted" : "") + (progress.isOnSale ? " on sale" : "") + (isChosen ? " chosen" : "") + (isTaken ? " taken" : "");

    public void SetInfo(DeckCard? card, CardState progress)
    {
        if (this.card == card && this.progress == progress) return;
        var hasGrown = this.card == card && this.progress.level > 0 && progress.level > this.progress.level;
        (this.card, this.progress) = (card, progress);
        view.active = card != null;
        if (card != null) view.SetInfo(card, progress);
        title.SetText(card?.info.GetTitle() ?? default);
        purpose = card == null ? null : card.Describe;
        if (hasGrown) view.Celebrate();
    }

    /// <summary>Shows a card for information only: a press explains it.</summary>
    public void SetInfo(DeckCard card)
    {
        SetInfo(card, default);
        SetCallback(() => Explain(card));
    }

    /// <summary>Explains the card in a tooltip. For talents, the tooltip contains only the description.</summary>
    private void Explain(DeckCard card)
    {
        if (card.rarity != null)
        {
            Tips.Explain(this, new RewardTipComponent(GameResourcesManager.Get(card.clientId, GiftType.Card)));
            return;
        }
        var text = new TextComponent();
        text.SetText(() => card.info.Describe());
        Tips.Explain(this, text);
    }

    protected override void ArrangeParts()
    {
        var width = MathF.Min(size.x, size.y * CardComponent.Aspect);
        title.active = card != null && size.x > width * Wide;
        view.Arrange(title.active ? new(0, 0, width, size.y) : rect);
        if (title.active) title.Arrange(new(width + Theme.smallGap, 0, size.x - width - Theme.smallGap, size.y));
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (!isChosen) return;
        var rim = rect.Inset(-Shine);
        painter.Fill(rim, Theme.accent, size.y * Radius);
        painter.Stroke(rim, Theme.outline, Theme.line, size.y * Radius);
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (!isTaken) return;
        var side = size.y * Mark;
        painter.Draw(painter.pictures.Get("icon/check"), new(view.size.x - side * 0.85f, -side * 0.1f, side, side), Color.white, Color.white);
    }
}
