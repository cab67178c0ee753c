/*
 * Shows the experience from before the match first, and moves on to the new total when CountUp is
 * called. With counting, the bar runs to its target and then calls End; without it, End follows at
 * once. End sets the final values and celebrates a new level, and isTold makes sure that this
 * happens only once.
 */
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>How far a match has led the player on the way to the next hero. Once all are there, it is the next level.</summary>
internal sealed class PlayerProgressComponent : WindowComponent, ICountedUp
{
    private const float PictureSize = 60, BarWidth = 200;

    private readonly int before, after;
    private readonly NextHero? next;
    private readonly LevelComponent level = new();
    private readonly ProgressComponent bar = new();
    private readonly TextComponent caption = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly PortraitComponent face = new();
    private bool isTold;

    /// <param name="before">The player's experience.</param>
    /// <param name="next">Whom they were waiting for at that time.</param>
    public PlayerProgressComponent(int before, int gained, NextHero? next)
    {
        (this.before, after, this.next) = (before, before + gained, next);
        layout = new LineLayout(false, Theme.smallGap);
        Add(level.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 4) }.Width(BarWidth).Align(Stage.Windows.Align.Center));
        words.Add(bar);
        words.Add(caption).SetText(next == null ? "Gain|Experience" : "MainMenu|NextHero", next?.level);
        bar.label.SetValue(gained, "+{0}");
        if (next != null) Add(face.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center)).SetHero(next.hero);
        this.Align(Stage.Windows.Align.Center);
        Show(before);
    }

    private bool hasLevel => Levels.GetLevelFromExperience(before) < Levels.GetLevelFromExperience(after);

    /// <summary>
    /// Without a next hero, any new level counts as the goal. Otherwise the level after the match
    /// must reach the hero's level.
    /// </summary>
    private bool hasArrived => next == null ? hasLevel : Levels.GetLevelFromExperience(after) >= next.level;

    public void CountUp(bool isCounting)
    {
        if (isTold) return;
        // On arrival the bar fills up completely, and only Show in End then replaces that with the
        // progress for the new total.
        if (isCounting) bar.AnimateTo(hasArrived ? 1 : NextHero.GetProgress(next, after), End);
        else End();
    }

    private void End()
    {
        // A call without counting can end the display while the bar is still running, and the
        // callback of the bar may then come here a second time.
        if (isTold) return;
        isTold = true;
        Show(after);
        if (!hasLevel) return;
        level.Celebrate();
        // A new level alone isn't enough for the hero: going from level 4 to 5 celebrates the
        // level, but a hero of level 6 stays still.
        if (next == null || !hasArrived) return;
        face.motion.Hop();
        caption.SetText("Gain|Joined");
    }

    private void Show(int experience)
    {
        level.SetLevel(Levels.GetLevelFromExperience(experience));
        bar.SetValue(NextHero.GetProgress(next, experience));
    }
}
