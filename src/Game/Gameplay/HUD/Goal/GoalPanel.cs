using KX;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Summary;

namespace VL2.Gameplay.HUD;

/// <summary>Explains the goal of a match at its start. The panel can also be opened later.</summary>
internal sealed class GoalPanel : PanelComponent
{
    private const float ReadingTime = 5, TimeForRule = 3, LongReadingTime = 15, FarewellTime = 0.7f, CounterHeight = 38, CounterWidth = 80;

    /// <summary>Up to this panel width, the counter is below the text instead of beside it.</summary>
    private const float NarrowWidth = 350;

    /// <summary>The minimum width of the panel: with at most one special rule, and with several.</summary>
    private const float MinWidth = 165, MinWidthForRules = 240;

    /// <summary>Seconds that the panel takes to fade out when a window with an explanation opens, and to fade in again.</summary>
    private const float MakeWayTime = 0.15f;

    private static readonly LineLayout row = LineLayout.Row(Theme.gap), column = LineLayout.Column(0);

    private readonly HUDScreen hud;
    private readonly PanelPlacement placement;
    private readonly CounterItemComponent? counter;
    private GoalComponent words;

    /// <summary>Additional seconds for which the panel stays open, to leave time for reading the special rules.</summary>
    private readonly float timeForRules;

    /// <summary>Seconds until the panel closes by itself, once the match has begun.</summary>
    private float left;
    private bool isAskedFor;

    /// <param name="countsDown">Whether the match begins with a countdown.</param>
    public GoalPanel(HUDScreen hud, bool countsDown)
    {
        this.hud = hud;
        var rules = BattleGoal.Of(battle).special.Length;
        // A shared screen has no room for a larger panel.
        (padding, box.largest) = ((14, 6, 18, 10), hud.playerInputs.Count > 1 ? 1 : HUDScreen.MaxGrowth);
        placement = new(hud, this, rules > 1 ? MinWidthForRules : MinWidth, box.largest);
        words = Add(new GoalComponent(battle, isPassing: true, isBrief: true).Grow().Align(Align.Center));
        timeForRules = TimeForRule * rules;
        left = timeForRules + (countsDown ? FarewellTime : ReadingTime);
        if (countsDown) counter = Add(new CounterItemComponent(CounterHeight).Width(CounterWidth).Align(Align.Center));
    }

    private Battle battle => hud.gameplay.battle;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        if (counter == null) Sound.Play("match/intro");
    }

    /// <summary>Opens the panel with all details, or closes it again.</summary>
    public void Toggle()
    {
        var isShown = !isAskedFor || !isVisible;
        if (isShown)
        {
            RemovePart(words);
            words = AddPart(new GoalComponent(battle, isPassing: true).Grow()); // created anew each time, since rules can be added during a match
            counter?.active = false;
            placement.Leave();
        }
        SetShown(isShown);
        (isAskedFor, left) = (true, LongReadingTime);
    }

    public override void Arrange(Rect bounds)
    {
        var found = placement.Keep(new((width, scale) => scale * Measure(new(width, bounds.height))));
        scale = Vector2.one * placement.scale;
        base.Arrange(Unscale(found with { x = placement.place.x })); // the text stays in place when the counter next to it disappears
    }

    public override Vector2 Measure(Vector2 available)
    {
        layout = counter?.active == true && available.x <= NarrowWidth ? column : row;
        return base.Measure(available);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!isVisible) return;
        alpha = float.Clamp(alpha + (WindowSystem.Current is HintsScreen ? -elapsed : elapsed) / MakeWayTime, 0, 1);
        if (counter?.active == true) Count(battle.clock.GetSecondsToStartFloat());
        placement.Look();
        if (battle.status != Battle.Status.Started) return;
        left -= elapsed;
        if (left < 0 || (!isAskedFor && hud.playerInputs.Any(IsBusy))) Hide();
        else if (left < timeForRules && counter?.active == true) EndCount();
    }

    /// <summary>Removes the counter, and keeps the line breaks of the text.</summary>
    private void EndCount()
    {
        words.MaxWidth(words.size.x + 0.1f); // otherwise rounding could add a line break
        counter!.active = false;
    }

    private static bool IsBusy(PlayerInput playerInput)
        => playerInput.gesture != null || playerInput.skills.aim != null || playerInput.hasGivenOrders;

    private void Count(float seconds)
    {
        if (seconds > 0) counter!.SetCounterValue(seconds);
        else counter!.SetCounterValue(Localization.Get("Task|Go"), "match/start");
    }
}
