using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Gameplay.HUD;

/// <summary>A skill of another player: it shines when it is to be feared.</summary>
internal sealed class PlayerSkillComponent(ShownSkill skill) : TipSourceComponent
{
    private const float Line = 2;

    public override string description => $"skill \"{Localization.Get(skill.card.title)}\"{(skill.isReady ? " ready" : "")}";

    protected override TipWindow? ShowTip() => skill.ShowTip(this, TipPriority.Down);

    protected override void Draw(Painter painter)
    {
        var (frame, radius) = (new Rect(0, 0, size.x, size.y), size.x * 0.3f);
        var face = frame.Inset(Line);
        painter.Fill(frame, Theme.outline, radius);
        painter.Fill(face, ShownSkill.ready, radius - Line);
        skill.DrawPicture(painter, face.Inset(1), face, radius - Line);
        skill.DrawWait(painter, face, radius - Line);
        skill.DrawArtifactRim(painter, face, radius - Line);
        skill.DrawFeedback(painter, frame, radius);
    }
}
