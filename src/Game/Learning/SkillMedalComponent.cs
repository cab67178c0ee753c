using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;

namespace VL2.Learning;

/// <summary>A skill as a medal. The frame shows the strength of the skill, and the dots show how many of its levels are learned.</summary>
public sealed class SkillMedalComponent : WindowComponent
{
    private const float IconShare = 0.46f, PipShare = 0.14f, PipStep = 1.25f;

    private static readonly PictureId[] frames = ["medal/common", "medal/strong", "medal/legendary"];

    /// <summary>The tint of grey medals.</summary>
    private static readonly Color far = Color.Parse("#d6cabf");

    private PictureId icon;
    private PassiveSkillStrength strength;
    private int level, maxLevel;
    private bool isFar;

    /// <summary>The greatest width and height of the medal. It is centred if the component is larger.</summary>
    public float largest { get; init; } = float.PositiveInfinity;

    public void SetInfo(IDatabaseItemInfo skill, PassiveSkillStrength strength, int level, int maxLevel, bool isFar)
    {
        icon = skill.GetIconResource(IconSize.Normal);
        this.strength = strength;
        this.level = level;
        this.maxLevel = maxLevel;
        this.isFar = isFar;
    }

    protected override void Draw(Painter painter)
    {
        if (icon.isEmpty) return;
        var side = MathF.Min(largest, MathF.Min(size.x, size.y));
        DrawPicture(painter, frames[(int)strength], side);
        DrawPicture(painter, icon, side * IconShare);
        DrawPips(painter, side);
    }

    private void DrawPicture(Painter painter, PictureId picture, float side)
        => painter.Draw(painter.pictures.Get(picture), new((size.x - side) / 2, (size.y - side) / 2, side, side), isFar ? far : Color.white,
            Color.white, isFar ? ColorMode.Grey : ColorMode.Normal);

    private void DrawPips(Painter painter, float side)
    {
        var pip = side * PipShare;
        for (var i = 0; i < maxLevel; i++)
        {
            var x = size.x / 2 + pip * PipStep * (i - (maxLevel - 1) / 2f);
            var bounds = new Rect(x - pip / 2, size.y / 2 + side * 0.43f - pip / 2, pip, pip);
            painter.Fill(bounds, i < level ? Theme.accent : Theme.hollow, pip / 2);
            painter.Stroke(bounds, Theme.outline, MathF.Min(Theme.line, pip / 5), pip / 2);
        }
    }
}
