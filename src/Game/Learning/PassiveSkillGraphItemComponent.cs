using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Views;

namespace VL2.Learning;

/// <summary>The button of a skill in a tree. It glows while the player can learn the skill.</summary>
public sealed class PassiveSkillGraphItemComponent : ButtonComponent, IGraphItem<PassiveSkillNode>
{
    private const float GlowShare = 1.15f, CoreShare = 0.8f, RingShare = 0.53f, ChosenScale = 1.12f;

    private readonly SkillMedalComponent medal;
    private bool glows;

    public PassiveSkillGraphItemComponent()
    {
        (kind, padding) = (ButtonKind.Bare, 0);
        medal = Add(new SkillMedalComponent());
    }

    public PassiveSkillNode? node { get; private set; }

    public override string? description => node == null ? null
        : $"skill \"{Localization.Get(node.info.GetTitle())}\" {node.level}/{node.maxLevel}"
            + (glows ? " glows" : node.isComplete ? " complete" : node.isUnlocked ? "" : " locked");

    public bool isChosen
    {
        get;
        set
        {
            field = value;
            motion.ScaleTo(value ? ChosenScale : 1);
        }
    }

    public void SetInfo(PassiveSkillNode node)
    {
        this.node = node;
        glows = node.isAffordable;
        medal.SetInfo(node.info, node.strength, node.level, node.maxLevel, isFar: !node.isUnlocked && !node.isComplete);
    }

    protected override void ArrangeParts() => medal.Arrange(rect);

    protected override void Draw(Painter painter)
    {
        if (glows) painter.DrawGlow(size / 2, size.x * GlowShare, Theme.accent);
        if (glows) painter.DrawGlow(size / 2, size.x * CoreShare, Theme.chalk);
        if (!isChosen) return;
        var radius = size.x * RingShare;
        var ring = new Rect(size.x / 2 - radius, size.y / 2 - radius, 2 * radius, 2 * radius);
        painter.Fill(ring, Theme.chalk, radius);
        painter.Stroke(ring, Theme.outline, Theme.line, radius);
    }
}
