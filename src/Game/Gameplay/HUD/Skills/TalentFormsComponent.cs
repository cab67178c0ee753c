/*
 * Draws one bar segment per talent form, using the values that TalentForm.FindAll works out. The
 * constructor fixes the number of segments, Update overwrites them in place, and Draw only reads
 * the array.
 */
using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>Lies over the hero's talent and shows how far its next forms are: a part of the bar for each.</summary>
internal sealed class TalentFormsComponent : WindowComponent
{
    private const float Width = 41, Height = 13, Line = 3, LockSide = 17;

    private readonly Player player;
    private readonly TalentForm[] forms;

    public TalentFormsComponent(Player player)
    {
        (this.player, forms) = (player, [.. TalentForm.FindAll(player)]);
        this.Size(Width, Height);
    }

    public override string description => $"talent forms {string.Join(", ", forms.Select(form => form.isLocked ? "locked" : $"{form.progress:0%}"))}";

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var i = 0;
        // FindAll must not yield more forms than it did in the constructor, or the index runs past
        // the array.
        foreach (var form in TalentForm.FindAll(player)) forms[i++] = form;
    }

    protected override void Draw(Painter painter)
    {
        if (forms.Length == 0) return;
        var bar = new Rect(0, 0, Width, Height);
        painter.Fill(bar, Theme.outline, Height / 2);
        var trough = bar.Inset(Line);
        // The gaps come off first: in a trough 35 wide, two forms get (35 - 3) / 2 = 16 each.
        var width = (trough.width - (forms.Length - 1) * Line) / forms.Length;
        for (var i = 0; i < forms.Length; i++) DrawForm(painter, forms[i], trough with { x = trough.x + i * (width + Line), width = width });
    }

    private static void DrawForm(Painter painter, in TalentForm form, Rect place)
    {
        painter.Fill(place, Theme.hollow, place.height / 2);
        // Clipping the full-size shape keeps its rounded left end and cuts the fill straight at
        // the progress, so 0 shows none.
        painter.PushClip(place with { width = place.width * form.progress });
        painter.Fill(place, form.progress < 1 ? Theme.accent : Theme.good, place.height / 2);
        painter.PopClip();
        if (form.isLocked) painter.Draw(painter.pictures.Get("icon/lock"), ShownSkill.Square(place.center, LockSide), Color.white, Color.white);
    }
}
