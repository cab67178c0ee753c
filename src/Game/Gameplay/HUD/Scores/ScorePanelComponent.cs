using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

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
        (layout, padding) = (new LineLayout(false, Theme.gap), (12, 3, 16, 9));
        Add(sign.Align(Align.Center));
        sides = Array.FindAll(battle.players.teams, team => team.Length > 0);
        scores = Array.ConvertAll(sides, side => Add(new ScoreComponent(FindFace(side).info).Align(Align.Center)));
    }

    protected Battle battle { get; }

    /// <summary>The highest score of all.</summary>
    protected int highest { get; private set; }

    /// <summary>The only side that has it, and is far enough ahead; none while several have it, or nobody has anything.</summary>
    protected Player[]? leader { get; private set; }

    /// <summary>It takes so many times as much as everybody else has.</summary>
    protected virtual float lead => 1;

    /// <summary>By default the number of buildings.</summary>
    protected virtual int GetScore(Player[] side)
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
            var score = GetScore(side);
            if (score > highest) (second, highest, leader) = (highest, score, side);
            else second = int.Max(second, score);
        }
        if (second == highest || second * lead > highest) leader = null;
        for (var i = 0; i < sides.Length; i++)
        {
            var score = GetScore(sides[i]);
            scores[i].SetScore(score, IsLeading(sides[i], score));
        }
    }
}
