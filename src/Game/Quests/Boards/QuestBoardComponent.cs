using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>A board with what the day, the week or the season asks for, and the road along which that leads.</summary>
internal abstract class QuestBoardComponent : PanelComponent
{
    private const float SignSize = 34, RewardSize = 44;

    private readonly QuestTasksComponent tasks;
    private readonly RoadComponent road = new(RewardSize);

    /// <param name="sign">The picture of what leads along the road.</param>
    /// <param name="landing">The resource as which that flies to the road.</param>
    protected QuestBoardComponent(QuestSlot slot, QuestsHeaderComponent header, PictureId sign, ResourceType landing = ResourceType.None)
        : base(PanelKind.Wood)
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, 12));
        this.header = Add(header);
        body.Add(tasks = new QuestTasksComponent(() => QuestTask.Find(slot)));
        Add(body.Grow()); // the roads of all boards lie side by side
        var way = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        var start = way.Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Align.Start)
            .Margin((0, (RewardSize - SignSize) / 2, 0, 0)));
        start.Add(new ResourceTargetHandler(landing));
        way.Add(road.Grow());
    }

    /// <summary>The tasks whose reward can be taken.</summary>
    public IEnumerable<QuestTaskItemComponent> ready => tasks.ready;

    public QuestsHeaderComponent header { get; }

    /// <summary>The rows, and what there is to say below them or in their place.</summary>
    protected Group body { get; } = new() { layout = LineLayout.Column(Theme.smallGap) };

    protected bool isEmpty => tasks.Count == 0;

    /// <summary>Lets the next update bring to the top what can be taken, and leave out what was taken.</summary>
    public void Sort()
    {
        tasks.Sort();
        body.MinHeight(0);
    }

    public virtual void UpdateInfo()
    {
        tasks.UpdateInfo();
        ShowRoad(road);
    }

    protected abstract void ShowRoad(RoadComponent road);
}

/// <summary>The head of a board: its name, and how long it lasts.</summary>
internal sealed class QuestsHeaderComponent : WindowComponent
{
    /// <summary>The least height of the head, so that everything below begins at the same height on all boards.</summary>
    private const float LeastHeight = 34;

    /// <param name="around">A text with a place for the time.</param>
    public QuestsHeaderComponent(LocalizationKey title, LocalizationKey around, Func<double> getSeconds)
    {
        layout = LineLayout.Row(Theme.gap);
        this.MinHeight(LeastHeight);
        Add(this.title.Grow().Align(Align.Center)).SetText(title);
        Add(new CountdownComponent { role = TextRole.Small, textAlign = TextAlign.Right }.Align(Align.Center))
            .SetTime(() => getSeconds() is > 0 and var seconds ? seconds : -1, around);
    }

    public TextComponent title { get; } = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
}
