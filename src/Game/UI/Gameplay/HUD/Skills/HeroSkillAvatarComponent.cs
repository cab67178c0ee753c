using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay;

namespace VL2.UI.Gameplay.HUD;

/// <summary>Stands before the hero's talent: the hero in the colours of the player, and below how far the next forms of the talent are.</summary>
internal sealed class HeroSkillAvatarComponent : WindowComponent
{
    private const float Width = 50, Height = 64, BarHeight = 14, Line = 3, LockSide = 18;

    private static readonly Rect frame = new(0, 0, Width, Height), bar = new(0, Height - BarHeight, Width, BarHeight);

    private readonly Player player;
    private readonly TalentForm[] forms;

    public HeroSkillAvatarComponent(Player player)
    {
        (this.player, forms) = (player, [.. TalentForm.FindAll(player)]);
        this.Size(Width, Height);
    }

    public override string description => $"talent forms {string.Join(", ", forms.Select(form => form.isLocked ? "locked" : $"{form.progress:0%}"))}";

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var i = 0;
        foreach (var form in TalentForm.FindAll(player)) forms[i++] = form;
    }

    protected override void Draw(Painter painter)
    {
        var inside = frame.Inset(Line);
        painter.Fill(frame, Theme.outline, Theme.slotRadius);
        painter.Fill(inside, player.info.GetPalette()!.flagColor, Theme.slotRadius - Line);
        painter.PushClip(inside, Theme.slotRadius - Line);
        var room = forms.Length == 0 ? Height : Height - BarHeight + Line;
        painter.Draw(painter.pictures.Get(player.heroInfo!.iconResource), ShownSkill.Square(new(Width / 2, room / 2 + 1), Width - 2), Color.white, Color.white);
        painter.PopClip();
        if (forms.Length > 0) DrawForms(painter);
    }

    /// <summary>A part of the bar for each.</summary>
    private void DrawForms(Painter painter)
    {
        painter.Fill(bar, Theme.outline, BarHeight / 2);
        var trough = bar.Inset(Line);
        var width = (trough.width - (forms.Length - 1) * Line) / forms.Length;
        for (var i = 0; i < forms.Length; i++)
        {
            var part = trough with { x = trough.x + i * (width + Line), width = width };
            painter.Fill(part, Theme.hollow, part.height / 2);
            painter.PushClip(part with { width = width * forms[i].progress });
            painter.Fill(part, forms[i].progress < 1 ? Theme.accent : Theme.good, part.height / 2);
            painter.PopClip();
            if (forms[i].isLocked) painter.Draw(painter.pictures.Get("icon/lock"), ShownSkill.Square(part.center, LockSide), Color.white, Color.white);
        }
    }
}
