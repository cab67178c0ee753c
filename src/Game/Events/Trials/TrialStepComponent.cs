/*
 * Shows one battle of a trial as a sign in a slot with the points below, and keeps the last state
 * so that SetInfo can animate a change.
 */
using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Events.Trials;

/// <summary>One battle of a hero: how it has ended, and below it the points for a victory.</summary>
internal sealed class TrialStepComponent : WindowComponent
{
    private const float Size = 48, SignSize = 34;

    private readonly PanelComponent slot = new(PanelKind.Hollow) { padding = 4 };
    private readonly ImageComponent sign = new();
    private readonly TextComponent points = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private HeroTrial.State? shown;

    public TrialStepComponent()
    {
        layout = new LineLayout(true, 0);
        // Add returns the added part, so the sign goes inside the slot, while the points become
        // the slot's sibling.
        Add(slot.Size(Size, Size).Align(Align.Center))
            .Add(sign.Size(SignSize, SignSize).Align(Align.Center, Align.Center));
        Add(points.Width(Size).Align(Align.Center));
    }

    public override string description => $"battle {shown}";

    public override Vector2 Measure(Vector2 available)
    {
        // Decided before the base call, so that the measurement already reflects whether the
        // points are shown.
        points.active = !TrialsComponent.isLow;
        return base.Measure(available);
    }

    /// <param name="isTaken">Whether the battle's points have come already, perhaps before the hero has begun anew.</param>
    public void SetInfo(HeroTrial.State state, int count, bool isTaken)
    {
        sign.picture = state switch { HeroTrial.State.Won => "icon/star", HeroTrial.State.Lost => "icon/white-flag", _ => "icon/sword" };
        sign.alpha = state == HeroTrial.State.Open ? 0.35f : 1;
        slot.color = state == HeroTrial.State.Won ? Theme.good : null;
        points.SetValue($"+{count}");
        points.alpha = isTaken ? 0.8f : 1;
        // A later change, such as from open to lost, makes the sign hop; the first call only
        // records the state, because shown is null until then.
        if (shown != null && shown != state) sign.motion.Hop();
        shown = state;
    }
}
