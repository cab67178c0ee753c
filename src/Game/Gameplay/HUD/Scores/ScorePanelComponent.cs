using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>A small panel with a score for each side of a match.</summary>
internal abstract class ScorePanelComponent : PanelComponent
{
    private readonly Player[][] sides;
    private readonly ScoreComponent[] scores;

    /// <param name="sign">The icon or the clock in front of the scores.</param>
    protected ScorePanelComponent(Battle battle, WindowObject sign) : base(PanelKind.Wood)
    {
        this.battle = battle;
        (layout, padding) = (LineLayout.Row(Theme.gap), (12, 3, 16, 9));
        Add(sign.Align(Align.Center));
        sides = Array.FindAll(battle.players.teams, team => team.Length > 0);
        scores = Array.ConvertAll(sides, side => Add(new ScoreComponent(FindRepresentative(side).info).Align(Align.Center)));
    }

    protected Battle battle { get; }

    /// <summary>The highest score of all.</summary>
    protected int highest { get; private set; }

    /// <summary>The only side with the highest score, if it is far enough ahead; null if there is none.</summary>
    protected Player[]? leader { get; private set; }

    /// <summary>The leader needs at least this many times the score of every other side.</summary>
    protected virtual float lead => 1;

    /// <summary>The score of a side, by default the number of its buildings; null if the side has no score at the moment.</summary>
    protected virtual int? GetScore(Player[] side)
    {
        var count = 0;
        foreach (var player in side) count += player.buildings.GetPointsCount();
        return count;
    }

    /// <summary>The player whose emblem stands for the team: a local player if possible, because players look for themselves first.</summary>
    private static Player FindRepresentative(Player[] side) => Array.Find(side, player => player.isLocalNotBot) ?? side[0];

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

/// <summary>The emblem and the score of one side, enlarged while the side is leading.</summary>
internal sealed class ScoreComponent : WindowComponent
{
    private const float LeaderScale = 1.2f;

    private readonly TextComponent value = new() { role = TextRole.Button };
    private int shown = -1;

    public ScoreComponent(PlayerInfo side)
    {
        layout = LineLayout.Row(4);
        var shield = Add(new SideShieldComponent().Size(26, 30).Align(Align.Center));
        shield.SetSide(side);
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

/// <summary>Shows how long each side still has to hold the throne.</summary>
internal sealed class BattleRegimePanelComponent(Battle battle)
    : ScorePanelComponent(battle, new ImageComponent { picture = "icon/crown" }.Size(34, 34))
{
    /// <summary>The seconds for which the side's first player still has to hold the throne, because a team shares this time.</summary>
    protected override int? GetScore(Player[] side) => (int?)ThroneTime.Find(side[0]);

    protected override bool IsLeading(Player[] side, int score)
    {
        foreach (var point in battle.gameplay.points)
            if (point.modeType == PointInfo.Type.KingOfTheHill && battle.players.InAlliance(point.owner, side[0])) return true;
        return false;
    }
}

/// <summary>
/// Shows the number of buildings of each side, which decides the match at the end of sudden death. Pressing the panel explains this.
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

/// <summary>The clock of a timed match, and the number of buildings of each side.</summary>
internal sealed class TimeComponent : ScorePanelComponent
{
    private const float HintTime = 3, LastMinute = 60, RuleWidth = 150;

    private readonly HUDScreen hud;
    private readonly ClockComponent clock;

    /// <summary>In matches that need a clear lead to win, says in the last minute how large the lead must be.</summary>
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
        if (current > phase) AnnounceSpeed(battle.parameters.common.timeModParameters.items![current].speed);
        phase = current;
    }

    private void AnnounceSpeed(float speed)
    {
        hud.hints.AddText("HUD|Hints|Timed|Faster", HintTime, values: [ClockComponent.Write(speed)]);
        Sound.Play("match/faster");
    }

    protected override bool IsLeading(Player[] side, int score) => side == leader;
}
