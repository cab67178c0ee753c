using KX;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Says what a match is about while the last seconds to its start are counted, or while it begins. It goes as soon as the player has something better
/// to do than to read, and comes back when they ask for it.
/// </summary>
internal sealed class GoalBoard : PanelComponent
{
    private const float ReadingTime = 5, TimeForRule = 3, LongReadingTime = 15, FarewellTime = 0.7f, CounterHeight = 38, CounterWidth = 80;

    /// <summary>Up to this width the counter stands below the words, so that they keep some room.</summary>
    private const float NarrowWidth = 350;

    /// <summary>
    /// Its few words can be read in a narrow column, too, where a village lies near the edge of the screen. Several rules need whole lines.
    /// </summary>
    private const float LeastWidth = 165, LeastWidthForRules = 240;

    /// <summary>Seconds in which the board makes way for somebody who explains something, or comes back.</summary>
    private const float MakeWayTime = 0.15f;

    private static readonly LineLayout row = LineLayout.Row(Theme.gap), column = LineLayout.Column(0);

    private readonly HUDScreen hud;
    private readonly BoardSpot spot;
    private readonly CounterItemComponent? counter;
    private GoalComponent words;

    /// <summary>Seconds for which the board stays after the countdown, since special rules take longer to read.</summary>
    private readonly float timeForRules;

    /// <summary>Seconds until the board goes by itself, once the match has begun.</summary>
    private float left;
    private bool isAskedFor;

    /// <param name="countsDown">The match waits until all have looked around.</param>
    public GoalBoard(HUDScreen hud, bool countsDown)
    {
        this.hud = hud;
        var rules = BattleGoal.Of(battle).special.Length;
        (padding, box.largest) = ((14, 6, 18, 10), hud.people.Count > 1 ? 1 : HUDScreen.MostGrowth); // the more people, the more is to be seen
        spot = new(hud, this, rules > 1 ? LeastWidthForRules : LeastWidth, box.largest);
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

    /// <summary>The player wants to know the goal again, or has read it.</summary>
    public void Toggle()
    {
        var isShown = !isAskedFor || !isVisible;
        if (isShown)
        {
            RemovePart(words);
            words = AddPart(new GoalComponent(battle, isPassing: true).Grow()); // anew each time, since rules can come during a match
            counter?.active = false;
            spot.Leave();
        }
        SetShown(isShown);
        (isAskedFor, left) = (true, LongReadingTime);
    }

    public override void Arrange(Rect place)
    {
        var found = spot.Keep(new((width, scale) => scale * Measure(new(width, place.height))));
        scale = Vector2.one * spot.scale;
        base.Arrange(Unscale(found with { x = spot.place.x })); // the words stay where they are when the counter beside them leaves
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
        spot.Look();
        if (battle.status != Battle.Status.Started) return;
        left -= elapsed;
        if (left < 0 || (!isAskedFor && hud.people.Any(IsBusy))) Hide();
        else if (left < timeForRules && counter?.active == true) EndCount();
    }

    /// <summary>The counter leaves the board, and the words keep their lines.</summary>
    private void EndCount()
    {
        words.MaxWidth(words.size.x + 0.1f); // or rounding could break a line
        counter!.active = false;
    }

    private static bool IsBusy(PlayerInput person) => person.gesture != null || person.skills.aim != null || person.hasGivenOrders;

    private void Count(float seconds)
    {
        if (seconds > 0) counter!.SetCounterValue(seconds);
        else counter!.SetCounterValue(Localization.Get("Task|Go"), "match/start");
    }
}
