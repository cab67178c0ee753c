using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>A small board with a number for each side of a match.</summary>
internal abstract class ScorePanelComponent : PanelComponent
{
    private readonly Player[][] sides;
    private readonly ScoreComponent[] scores;

    /// <param name="sign">Stands before the numbers and says what they count.</param>
    protected ScorePanelComponent(Battle battle, WindowObject sign) : base(PanelKind.Wood)
    {
        this.battle = battle;
        (layout, padding) = (LineLayout.Row(Theme.gap), (12, 3, 16, 9));
        Add(sign.Align(Align.Center));
        sides = Array.FindAll(battle.players.teams, team => team.Length > 0);
        scores = Array.ConvertAll(sides, side => Add(new ScoreComponent(FindFace(side).info).Align(Align.Center)));
    }

    protected Battle battle { get; }

    /// <summary>The highest score of all.</summary>
    protected int highest { get; private set; }

    /// <summary>The only side that has it, and is far enough ahead; none while several have it, or nobody has anything.</summary>
    protected Player[]? leader { get; private set; }

    /// <summary>How many times as much as everybody else the leader needs.</summary>
    protected virtual float lead => 1;

    /// <summary>The number of a side, by default that of its buildings; none while it would mean nothing.</summary>
    protected virtual int? GetScore(Player[] side)
    {
        var count = 0;
        foreach (var player in side) count += player.buildings.GetPointsCount();
        return count;
    }

    /// <summary>People look for themselves first, so their emblem stands for all of their team.</summary>
    private static Player FindFace(Player[] side) => Array.Find(side, player => player.isLocalNotBot) ?? side[0];

    protected abstract bool IsLeading(Player[] side, int score);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        (highest, leader) = (0, null);
        var second = 0;
        foreach (var side in sides)
        {
            if (GetScore(side) is not { } score) continue;
            if (score > highest)
            {
                second = highest;
                highest = score;
                leader = side;
            }
            else second = int.Max(second, score);
        }
        if (second == highest || second * lead > highest) leader = null;
        for (var i = 0; i < sides.Length; i++)
        {
            var score = GetScore(sides[i]);
            scores[i].active = score != null;
            if (score is { } shown) scores[i].SetScore(shown, IsLeading(sides[i], shown));
        }
    }
}

/// <summary>The number of one side beside its emblem. That of the leading side is larger.</summary>
internal sealed class ScoreComponent : WindowComponent
{
    private const float LeaderScale = 1.2f;

    private readonly TextComponent value = new() { role = TextRole.Button };
    private int shown = -1;

    public ScoreComponent(PlayerInfo side)
    {
        layout = LineLayout.Row(4);
        var emblem = Add(new EmblemComponent().Size(26, 30).Align(Align.Center));
        emblem.SetSide(side);
        Add(value.MinWidth(34).Align(Align.Center));
    }

    public void SetScore(int score, bool isLeading)
    {
        motion.ScaleTo(isLeading ? LeaderScale : 1);
        if (score == shown) return;
        shown = score;
        value.SetValue(score);
    }
}

/// <summary>How long each side must still hold the throne. Whoever sits there is larger.</summary>
internal sealed class BattleRegimePanelComponent(Battle battle)
    : ScorePanelComponent(battle, new ImageComponent { picture = "icon/crown" }.Size(34, 34))
{
    /// <summary>The score of any player of the side, since all of a team have the same.</summary>
    protected override int? GetScore(Player[] side) => (int?)ThroneTime.Find(side[0]);

    protected override bool IsLeading(Player[] side, int score)
    {
        foreach (var point in battle.gameplay.points)
            if (point.modeType == PointInfo.Type.KingOfTheHill && battle.players.InAlliance(point.owner, side[0])) return true;
        return false;
    }
}

/// <summary>
/// How many buildings each side has, once sudden death counts them, and from the start on maps where it comes early. A press explains that.
/// </summary>
internal sealed class SuddenDeathPanelComponent(HUDScreen hud)
    : ScorePanelComponent(hud.gameplay.battle, new ImageComponent { picture = "icon/home" }.Size(34, 34))
{
    private const float HintTime = 5;

    private int hint;

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press)
    {
        hint = hud.hints.Repeat(hint, "SuddenDeath|Hint", HintTime);
        return true;
    }

    protected override bool IsLeading(Player[] side, int score) => score == highest;
}

/// <summary>The clock of a timed match, and how many buildings each side has. The single leader gives the clock its colour.</summary>
internal sealed class TimeComponent : ScorePanelComponent
{
    private const float HintTime = 3, LastMinute = 60, RuleWidth = 150;

    private readonly HUDScreen hud;
    private readonly ClockComponent clock;

    /// <summary>The rule of tournaments, where a few buildings more aren't enough. Whoever is ahead has to know that while there is time.</summary>
    private readonly TextComponent rule = new() { role = TextRole.Small, maxLines = 2, bestFit = true, active = false };
    private int phase = -1;

    public TimeComponent(HUDScreen hud) : this(hud, new ClockComponent(hud.gameplay.battle)) { }

    private TimeComponent(HUDScreen hud, ClockComponent clock) : base(hud.gameplay.battle, clock)
    {
        (this.hud, this.clock) = (hud, clock);
        Add(rule.Width(RuleWidth).Align(Align.Center)).SetText("HUD|Timed|Lead", lead);
    }

    protected override float lead => battle.parameters.common.timeModLead;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        clock.background = leader?[0].info.GetPalette()!.flagColor;
        rule.active = lead > 1 && battle.gameMod.values.cooldown is > 0 and <= LastMinute;
        var current = battle.gameMod.values.timeIndex;
        if (current > phase) SayFaster(battle.parameters.common.timeModParameters.items![current].speed);
        phase = current;
    }

    private void SayFaster(float speed)
    {
        hud.hints.AddText("HUD|Hints|Timed|Faster", HintTime, values: [ClockComponent.Write(speed)]);
        Sound.Play("match/faster");
    }

    protected override bool IsLeading(Player[] side, int score) => side == leader;
}
