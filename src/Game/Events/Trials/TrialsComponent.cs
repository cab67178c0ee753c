using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Battles;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Events.Trials;

/// <summary>
/// The trials of the player's heroes side by side. At first the hero who fought last is in view, or else the first one who can fight.
/// </summary>
internal sealed class TrialsComponent : EventComponent
{
    private const float MinHeight = 330, LowHeight = 165, MinScreenSize = 650, ScrollBarHeight = 14;

    /// <summary>The maximum width of the panel with the rules, relative to the screen. Beside it the event's picture is visible.</summary>
    private const float SheetShare = 0.48f;

    private readonly PanelComponent panel = new() { layout = LineLayout.Row(Theme.gap), padding = (Theme.gap, 8, Theme.gap, 12) };
    private readonly BattleRuleComponent rule = new() { maxLines = 3 };
    private readonly TextComponent victories = new() { role = TextRole.Strong, textAlign = TextAlign.Right, maxLines = 2, bestFit = true };
    private readonly ListComponent heroes = new() { template = () => new TrialComponent(), layout = LineLayout.Row(Theme.smallGap) };
    private readonly ScrollComponent strip;
    private bool isSettled;

    public TrialsComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(panel.Align(Align.Start));
        panel.Add(rule.Grow().Align(Align.Stretch, Align.Center));
        panel.Add(victories.Align(Align.Center));
        heroes.Margin((Theme.screenMargin, 0, Theme.screenMargin, ScrollBarHeight));
        Add(strip = new ScrollComponent(heroes, horizontal: true, vertical: false).Grow());
        strip.Margin((-Theme.screenMargin, 0)); // so that heroes scroll to the edges of the screen
    }

    /// <summary>Whether the screen is so low that heroes are shown beside their battles instead of above them.</summary>
    internal static bool isLow => WindowSystem.screen.height < MinScreenSize;

    public override Vector2 Measure(Vector2 available)
    {
        panel.active = !isLow;
        panel.MaxWidth(SheetShare * WindowSystem.screen.width);
        strip.MinHeight(isLow ? LowHeight : MinHeight);
        return base.Measure(available);
    }

    public override void SetInfo(CurrentEvent current)
    {
        var trials = HeroTrial.GetAll(current);
        rule.SetInfo(current, "Event|TrialsEqual");
        ShowVictories(trials);

        var key = $"Events.Trials.{current.number}";
        var last = Array.FindIndex(trials, trial => trial.heroId == SocialUtils.player.binDataRaw.Get(key));
        var next = last >= 0 && trials[last].canFight ? last : Array.FindIndex(trials, trial => trial.canFight);
        heroes.Fill<TrialComponent>(trials.Length, (part, index) => part.SetInfo(trials[index], index == next, () =>
        {
            SocialUtils.player.binDataRaw.Set(key, trials[index].heroId);
            HomeScreen.current?.FightTrial(current.number, trials[index].heroId);
        }));
        LookAt(last >= 0 ? last : next);
    }

    private void ShowVictories(HeroTrial[] trials)
    {
        var open = Array.FindAll(trials, trial => !trial.isWaiting);
        victories.active = open.Length > 0;
        victories.SetText("Event|TrialsWon", open.Length, trials.Length, open.Sum(trial => trial.data.wins), open.Sum(trial => trial.battles));
    }

    /// <summary>Scrolls to a hero when the page opens, but not after later updates.</summary>
    private void LookAt(int index)
    {
        if (isSettled || index < 0) return;
        isSettled = true;
        strip.Center(heroes.GetItem<TrialComponent>(index), atOnce: true);
    }
}
