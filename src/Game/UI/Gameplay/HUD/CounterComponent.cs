/*
 * Counts down to the start of a match and hides itself shortly after it. In each visible frame it
 * asks the battle for the seconds left and derives three things from them: the text and sound for
 * CounterItemComponent, the camera's closeness, and when the task text and the whole window go.
 */
using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.UI.Gameplay.HUD;

/// <summary>
/// The last seconds before a match: they are counted while the view draws back from the land, and newcomers read how to play.
/// </summary>
internal sealed class CounterComponent : WindowComponent
{
    private const float ZoomFromScale = 1.2f, TaskWidth = 560, FarewellTime = 0.7f;

    private readonly GameplayComponent gameplay;
    private readonly PanelComponent task = new() { layout = new LineLayout(true, 2), padding = (24, 10, 24, 14) };
    private readonly CounterItemComponent number = new();
    private float longest;

    public CounterComponent(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        showOnStart = gameplay.battle.status == Battle.Status.WaitingForGameStart;
        layout = new LineLayout(true, Theme.gap);
        Add(task.MaxWidth(TaskWidth).Align(Align.Center));
        AddText(TextRole.Heading, "Task|Conquest");
        AddText(TextRole.Body, "Task|HowTo");
        Add(number.Grow());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!isVisible) return;
        var left = gameplay.battle.GetSecondsToStartFloat();
        // The longest time seen so far serves as the length of the countdown, so the first visible
        // frame counts as 0 passed.
        longest = MathF.Max(longest, left);
        // Rounding up shows 3 for 2.1 seconds and keeps the 1 until the time is over.
        if (left > 0) number.SetCounterValue($"{MathF.Ceiling(left)}", "match/count");
        else number.SetCounterValue(Localization.Get("Task|Go"), "match/start");
        // With 3 seconds in all, closeness is 1.2 at 3 left and eases to 1, which is set exactly
        // once none are left.
        gameplay.camera.closeness = left > 0 ? Easings.CubicEaseOut(longest - left, ZoomFromScale, 1 - ZoomFromScale, longest) : 1;
        if (left <= 0 && task.isVisible) task.Hide();
        if (left < -FarewellTime) Hide();
    }

    private void AddText(TextRole role, string key)
    {
        var text = task.Add(new TextComponent { role = role, textAlign = TextAlign.Center });
        text.SetText(key);
    }
}
