using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>The part of a hero's road that belongs to one rank: a winding path with rewards on both sides.</summary>
internal sealed class HeroRankRoadComponent : WindowComponent
{
    private const float Reward = 80, GoalHeight = 24, Figure = 118, Badge = 76, Start = 0.03f, End = 0.15f;

    private readonly HeroFigure figure = new();
    private readonly ImageComponent badge = new();
    private StepComponent[] steps = [];
    private float walked;

    public HeroRankRoadComponent()
    {
        Add(badge);
        Add(figure);
    }

    /// <param name="start">The number of points at which this part of the road begins.</param>
    public void SetInfo(ProfileHero hero, int rank, RoadComponent.Step[] steps, int reached, int start)
    {
        figure.active = hero.rank == rank;
        figure.picture = hero.skin!.GetIconResource(IconSize.Large);
        badge.picture = rank < hero.trophyRoad!.ranks.Length ? $"rank/{rank + 1}" : "icon/crown";
        badge.colorMode = hero.rank > rank ? ColorMode.Normal : ColorMode.Grey;
        if (this.steps.Length != steps.Length)
        {
            foreach (var part in this.steps) RemovePart(part);
            this.steps = Array.ConvertAll(steps, _ => AddPart(new StepComponent()));
        }
        var next = Array.FindIndex(steps, step => step.goal > reached);
        foreach (var (index, step) in steps.Index()) this.steps[index].SetInfo(step, reached, index == next);
        walked = hero.rank > rank ? 1 : FindProgress([start, .. steps.Select(step => step.goal)], reached);
        InvalidateLayout();
    }

    public override Vector2 Measure(Vector2 available)
        => new(available.x, (StepComponent.Height + Theme.gap + Theme.smallGap) / (1 - 2 * HeroRoadSurface.Sway));

    protected override void ArrangeParts()
    {
        foreach (var (index, step) in steps.Index())
        {
            var position = HeroRoadSurface.At(GetStepPosition(index), steps.Length, size);
            step.Arrange(new(position.x - Reward / 2, position.y - StepComponent.Height / 2, Reward, StepComponent.Height));
        }
        var (end, feet) = (HeroRoadSurface.At(1 - End / 4, steps.Length, size), HeroRoadSurface.At(walked, steps.Length, size));
        badge.Arrange(new(end.x - Badge / 2, end.y - Badge, Badge, Badge));
        figure.Arrange(new(feet.x - Figure / 2, feet.y - Figure * 0.8f, Figure, Figure));
    }

    protected override void Draw(Painter painter) => painter.Draw(new HeroRoadSurface(steps.Length, MathF.Round(walked, 2)), rect, Color.white);

    /// <summary>The position of a step on the path, from 0 to 1.</summary>
    private float GetStepPosition(float step) => Start + (1 - Start - End) * (step + 0.5f) / steps.Length;

    /// <summary>The hero's position on the path, from 0 to 1. It is never at a step, so that the hero doesn't stand in front of a reward.</summary>
    /// <param name="goals">The numbers of points needed to reach the start of the path and each step.</param>
    private float FindProgress(int[] goals, int reached)
    {
        var passed = goals.Count(goal => goal <= reached);
        return GetStepPosition(int.Max(passed, 1) - 1.5f);
    }

    /// <summary>A step with its points, the free reward above them, and the reward of the pass below them.</summary>
    private sealed class StepComponent : WindowComponent
    {
        public const float Height = 2 * Reward + GoalHeight + 8;

        private readonly RewardItemComponent free = new(Reward), pass = new(Reward);
        private readonly TextComponent goal = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1 };

        public StepComponent()
        {
            Add(free.Align(Align.Center, Align.Start));
            Add(goal.Align(Align.Center, Align.Center));
            Add(pass.Align(Align.Center, Align.End));
        }

        public void SetInfo(RoadComponent.Step step, int reached, bool isNext)
        {
            goal.SetValue(step.goal);
            step.Show(free, 0, reached, isNext);
            step.Show(pass, 1, reached, isNext);
        }
    }
}
