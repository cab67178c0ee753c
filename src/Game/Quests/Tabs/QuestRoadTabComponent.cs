using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>A tab with the quests of the day, the week or the season, and a reward road below them.</summary>
internal abstract class QuestRoadTabComponent : QuestTabComponent
{
    private const float SignSize = 40, WidthOfPoints = 110;

    private readonly LocalizationKey wayPoints;
    private readonly QuestTasksComponent tasks;
    private readonly Group way = new() { layout = LineLayout.Row(Theme.smallGap) };
    private readonly TextComponent points = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly RoadComponent road = new();

    /// <param name="points">The text for the points on the road, with a placeholder for the number.</param>
    /// <param name="landing">The type of the points that fly to the road; <c>None</c> if no points do.</param>
    protected QuestRoadTabComponent(QuestSlot slot, LocalizationKey title, PictureId sign, LocalizationKey points,
        ResourceType landing = ResourceType.None) : base(title, sign)
    {
        wayPoints = points;
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, 12));
        Add(head);
        Add(body).Add(tasks = new QuestTasksComponent(() => QuestTask.Find(slot)));
        Add(way);
        var start = way.Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Align.Center));
        start.Add(new ResourceTargetHandler(landing));
        start.purpose = landing == ResourceType.None ? null : new ResourceEffectItem(landing).resource.DescribeWithName;
        way.Add(this.points.Width(WidthOfPoints).Align(Align.Center));
        way.Add(road.Grow());
    }

    public override bool isOpen => QuestsManager.matchesToOpen == 0;

    /// <summary>The row above the quests, with their description and remaining time.</summary>
    protected Group head { get; } = new() { layout = LineLayout.Row(Theme.gap) };

    /// <summary>The text that describes the quests.</summary>
    protected TextComponent about { get; } = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };

    /// <summary>The quests, and any other components below them or in place of them.</summary>
    protected Group body { get; } = new() { layout = LineLayout.Column(Theme.smallGap) };

    protected bool isEmpty => tasks.Count == 0;

    public override IEnumerable<RoadComponent.Reward> FindReady()
    {
        var (steps, reached) = FindRoad();
        return tasks.FindReady().Concat(steps.Where(step => step.goal <= reached).SelectMany(step => step.rewards).Where(reward => !reward.isTaken));
    }

    public override void Sort()
    {
        tasks.Sort();
        body.MinHeight(0);
    }

    public override void UpdateInfo()
    {
        var (steps, reached) = FindRoad();
        way.active = steps.Length > 0;
        tasks.hasRoom = !way.active;
        tasks.UpdateInfo();
        points.SetText(wayPoints, reached);
        road.SetInfo(steps, reached);
    }

    /// <summary>Returns the steps of the road, and the player's points.</summary>
    protected abstract (RoadComponent.Step[] steps, int reached) FindRoad();

    /// <summary>Adds the description and the remaining time above the quests.</summary>
    /// <param name="around">A text with a placeholder for the time.</param>
    protected void Describe(LocalizationKey text, LocalizationKey around, Func<double> getSeconds)
    {
        head.Add(about.Grow().Align(Align.Center)).SetText(text);
        head.Add(new CountdownComponent { role = TextRole.Small }.Align(Align.Center))
            .SetTime(() => getSeconds() is > 0 and var seconds ? seconds : -1, around);
    }
}
