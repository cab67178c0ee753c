/*
 * Shows a star with the level and a bar with the progress within it, at first as they were before
 * the match. CountUp leads to the state after it, by animating the bar or, without counting, at
 * once through the nested End.
 */
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Matches;

/// <summary>How far the player has come on the way to the next level, before and after a match.</summary>
internal sealed class LevelComponent : WindowComponent, ICountedUp
{
    private const float StarSize = 60, BarWidth = 190;

    private readonly int before, after;
    private readonly ImageComponent star = new() { picture = "icon/star" };
    private readonly TextComponent level = new() { role = TextRole.Button, textAlign = TextAlign.Center };
    private readonly ProgressComponent bar = new();
    /// <summary>
    /// Set only in End. Until then CountUp can be called again, so a call without counting during
    /// the animation goes straight to the final values.
    /// </summary>
    private bool isTold;

    /// <param name="before">The player's experience.</param>
    public LevelComponent(int before, int gained)
    {
        (this.before, after) = (before, before + gained);
        layout = new LineLayout(false, Theme.smallGap);
        var place = Add(new Group().Size(StarSize, StarSize).Align(Stage.Windows.Align.Center));
        place.Add(star);
        place.Add(level.Align(Stage.Windows.Align.Center).Margin((0, 6, 0, 0)));
        var words = Add(new Group { layout = new LineLayout(true, 4) }.Width(BarWidth).Align(Stage.Windows.Align.Center));
        words.Add(bar);
        words.Add(new TextComponent { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true }).SetText("Gain|Experience");
        bar.label.SetValue(gained, "+{0}");
        this.Align(Stage.Windows.Align.Center);
        ShowLevel(before);
    }

    public void CountUp(bool isCounting)
    {
        if (isTold) return;
        // With a new level the bar first fills to 1, and then End shows the new level with its own
        // progress. Several levels gained at once still fill it just once. Without a new level the
        // bar moves directly to its final share, and End isn't needed.
        var isNew = Math.GetLevelFromExperience(before) < Math.GetLevelFromExperience(after);
        if (!isCounting) End();
        else if (isNew) bar.AnimateTo(1, End);
        else bar.AnimateTo(GetProgress(after));

        void End()
        {
            // The animation may still finish after a call without counting has ended it; this
            // check keeps the hops and the sound from coming twice.
            if (isTold) return;
            isTold = true;
            ShowLevel(after);
            if (!isNew) return;
            star.motion.Hop();
            level.motion.Hop();
            Sound.Play("reward");
        }
    }

    private void ShowLevel(int experience)
    {
        level.SetValue(Math.GetLevelFromExperience(experience));
        bar.SetValue(GetProgress(experience));
    }

    private static float GetProgress(int experience)
    {
        // Only the two out values matter here. The cast keeps the fraction: 30 of 120 gives 0.25,
        // where whole numbers would give 0.
        _ = Math.GetLevelFromExperience(experience, out var current, out var most);
        return current / (float)most;
    }
}
