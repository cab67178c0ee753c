using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>One bonus on a hero's way: it is lit once they have reached it. A press tells what it does.</summary>
internal sealed class HeroRankParametersItemComponent : ButtonComponent
{
    private const float Disc = 52, IconSize = 34, Line = 6;

    private CustomRulesInfo rules = null!;
    private int requiredLevel, level;
    private bool isFirst, isReached;

    public HeroRankParametersItemComponent()
    {
        (kind, layout, padding, box.minimum) = (ButtonKind.Bare, new LineLayout(true, 0, Align.Center), 0, default);
        icon.Size(IconSize, IconSize).Margin((Disc - IconSize) / 2);
        label.role = TextRole.Badge;
        SetCallback(() => Tips.Explain(this, new BonusTipComponent(rules, requiredLevel, isReached)));
    }

    /// <param name="isNews">Whether the player sees the bonus open.</param>
    public void SetInfo(CustomRulesInfo rules, int requiredLevel, int level, bool isFirst, bool isNews)
    {
        (this.rules, this.requiredLevel, this.level, this.isFirst) = (rules, requiredLevel, level, isFirst);
        SetIcon(rules.GetIconResource(VL2.Database.IconSize.Normal));
        SetValue($"{requiredLevel}");
        var opens = isNews && !isReached && level >= requiredLevel;
        if (opens) Coroutines.RunWaitSeconds(Open, Theme.countTime); // the level counts up first
        else SetReached(level >= requiredLevel);
    }

    private void Open()
    {
        if (IsDestroyed || isReached || level < requiredLevel) return; // the player may look at another hero by now
        SetReached(true);
        motion.Hop();
        Sound.Play("hero/bonus");
    }

    private void SetReached(bool isReached)
    {
        this.isReached = isReached;
        (icon.look, icon.alpha) = isReached ? (Look.Normal, 1) : (Look.Grey, 0.6f);
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        var middle = new Vector2(size.x / 2, Disc / 2);
        if (!isFirst)
            painter.Line([new(-size.x / 2 + Disc / 2, middle.y), new(middle.x - Disc / 2, middle.y)], isReached ? Theme.good : Theme.disabled, Line);
        var place = new Rect(middle.x - Disc / 2, 0, Disc, Disc);
        painter.Fill(place, isReached ? Theme.good : Theme.disabled, Disc / 2);
        painter.Stroke(place, Theme.outline, Theme.line, Disc / 2);
    }
}
