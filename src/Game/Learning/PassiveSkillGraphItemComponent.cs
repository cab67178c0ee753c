using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Rewards;

namespace VL2.Learning;

/// <summary>A skill in a tree: its frame tells how strong it is, the pips below how far it is learned. It glows while the player can learn it.</summary>
public sealed class PassiveSkillGraphItemComponent : ButtonComponent
{
    private const float IconShare = 0.44f, PipShare = 0.13f, GlowShare = 1.05f, FarAlpha = 0.75f, ChosenScale = 1.12f;

    private static readonly PictureId[] frames = ["medal/common", "medal/strong", "medal/legendary"];

    private bool isLearned, isOpen, glows;
    private int level, maxLevel;

    public PassiveSkillGraphItemComponent() => kind = ButtonKind.Bare;

    public PassiveSkillNode? node { get; private set; }

    public override string? description => node == null ? null
        : $"skill \"{Localization.Get(node.info.GetTitle())}\" {level}/{maxLevel}{(glows ? " glows" : isLearned ? " learned" : isOpen ? "" : " locked")}";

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
        (level, maxLevel) = (node.level, node.maxLevel);
        (isLearned, isOpen, glows) = (node.isComplete, node.isUnlocked, node.isAffordable);
    }

    protected override void Draw(Painter painter)
    {
        if (node == null) return;
        var middle = size / 2;
        if (glows) painter.DrawGlow(middle, size.x * GlowShare, Theme.accent);
        if (isChosen) DrawDisc(painter, middle, size.x * 0.54f, Theme.chalk);
        var isFar = !isOpen && !isLearned;
        var (look, color) = isFar ? (Look.Grey, Color.white.WithAlpha(FarAlpha)) : (Look.Normal, Color.white);
        painter.Draw(painter.pictures.Get(frames[(int)node.strength]), new(0, 0, size.x, size.y), color, Color.white, look);
        var icon = size * IconShare;
        var corner = middle - icon / 2;
        painter.Draw(painter.pictures.Get(node.info.GetIconResource(IconSize.Normal)), new(corner.x, corner.y, icon.x, icon.y), color, Color.white, look);
        DrawPips(painter);
    }

    private void DrawPips(Painter painter)
    {
        var pip = size.x * PipShare;
        var start = size.x / 2 - pip * 1.3f * (maxLevel - 1) / 2;
        for (var i = 0; i < maxLevel; i++)
            DrawDisc(painter, new(start + pip * 1.3f * i, size.y * 0.92f), pip / 2, i < level ? Theme.accent : Theme.hollow);
    }

    private static void DrawDisc(Painter painter, Vector2 middle, float radius, Color color)
    {
        var place = new Rect(middle.x - radius, middle.y - radius, 2 * radius, 2 * radius);
        painter.Fill(place, color, radius);
        painter.Stroke(place, Theme.outline, Theme.line, radius);
    }
}
