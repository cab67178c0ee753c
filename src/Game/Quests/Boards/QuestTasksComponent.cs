using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Quests;

/// <summary>
/// The quests of one type. While the page is open, each card keeps its position, and a new quest appears in place of the previous one.
/// </summary>
internal sealed class QuestTasksComponent : ListComponent
{
    private const float Narrowest = 190;

    /// <summary>The least number of columns, so that a few cards don't become too wide.</summary>
    private const int LeastInRow = 3;

    /// <summary>
    /// The least window height for full cards. In lower windows, as with an enlarged interface, the cards are flat, so that their rewards stay
    /// visible.
    /// </summary>
    private const float HeightForCards = 640;

    private readonly Func<QuestTask[]> find;
    private readonly bool isFlat;

    /// <summary>The server's positions of the quests, in the order of the cards.</summary>
    private readonly List<int> order = [];

    public static bool isWindowLow => WindowSystem.screen.height < HeightForCards;

    /// <summary>Whether other quests are shown beside these. The cards then fill the whole available width.</summary>
    public bool sharesRow { get; set; }

    /// <summary>Whether nothing else needs space on the page, so that the cards can be larger.</summary>
    public bool hasRoom { get; set; }

    /// <param name="isFlat">Whether the cards are flat, for long lists.</param>
    public QuestTasksComponent(Func<QuestTask[]> find, bool isFlat = false)
    {
        (this.find, this.isFlat) = (find, isFlat || isWindowLow);
        template = () => new QuestTaskItemComponent(this.isFlat);
    }

    /// <summary>Finds all rewards that can be taken.</summary>
    public IEnumerable<RoadComponent.Reward> FindReady() => find().Where(task => task.quest.IsReady()).Select(task => task.reward);

    /// <summary>Lets the next update sort available rewards to the top, and remove completed quests.</summary>
    public void Sort() => order.Clear();

    public void UpdateInfo()
    {
        var tasks = find().DistinctBy(task => task.quest.placeIndex).ToDictionary(task => task.quest.placeIndex);
        var open = tasks.Values.Select(task => task.quest).Where(quest => !quest.rewarded).Sort();
        order.RemoveAll(place => !tasks.ContainsKey(place));
        order.AddRange(open.Select(quest => quest.placeIndex).Except(order));
        var columns = int.Max(sharesRow ? 1 : LeastInRow, order.Count);
        layout = isFlat ? LineLayout.Column(Theme.smallGap) : new GridLayout(Narrowest, Theme.smallGap, columns);
        Fill<QuestTaskItemComponent>(order.Count, (card, index) =>
        {
            card.Enlarge(hasRoom);
            card.SetInfo(tasks[order[index]]);
        });
        active = order.Count > 0;
    }
}

/// <summary>
/// The card of a quest with its rewards. The whole card is a button, which claims the rewards or explains the quest. Its parts never move, so that
/// nothing changes under the pointer.
/// </summary>
public sealed class QuestTaskItemComponent : ButtonComponent
{
    private const float RewardSize = 56, DotSize = 16;

    /// <summary>Quests with more season points than this are highlighted.</summary>
    private const int UsualPoints = 20;

    private static readonly Color precious = Color.Lerp(Theme.parchment, Theme.accent, 0.3f);

    private readonly QuestProgressComponent progress;
    private readonly QuestColumnComponent? column;
    private readonly ListComponent rewards = new() { layout = LineLayout.Row(4, Align.Center) };
    private readonly ListComponent steps = new()
    {
        template = () => new ImageComponent { picture = "icon/dot" }.Size(DotSize, DotSize),
        layout = LineLayout.Row(0, Align.Center),
        purpose = () => ("Quests|DeedSteps", "Quests|DeedStepsText"),
    };
    private int id;

    /// <param name="isFlat">Whether everything is in one row.</param>
    public QuestTaskItemComponent(bool isFlat)
    {
        var edge = isFlat ? 2 : 10;
        (layout, padding) = (new LineLayout(isColumn: !isFlat, Theme.smallGap), (12, edge, 12, edge + ButtonSurface.Lip));
        Add(progress = isFlat ? new QuestRowComponent() : column = new()).Grow();
        Add(steps.Align(Align.Center));
        // The rewards can't be selected with keys or gamepads, since the card has the same function.
        rewards.template = () => new RewardItemComponent(RewardSize) { skipsNavigation = true }.MinWidth(RewardSize).MinHeight(RewardSize);
        Add(rewards.MinHeight(RewardSize).Align(Align.Center));
    }

    public bool isReady { get; private set; }

    /// <summary>Sets whether the picture is enlarged. Cards with everything in one row ignore this.</summary>
    internal void Enlarge(bool isLarge) => column?.Enlarge(isLarge);

    internal void SetInfo(QuestTask task)
    {
        var quest = task.quest;
        if (id != 0 && id != quest.id) motion.Appear(); // a new quest has replaced the previous one
        id = quest.id;
        isReady = quest.IsReady();
        progress.SetInfo(quest);
        column?.Invite(isReady ? "Quests|Take" : default);
        progress.CountUp(isCounting: true);
        steps.Fill<ImageComponent>(task.steps, (dot, step) => dot.look = step < task.stepsDone ? Look.Normal : Look.Grey);
        steps.active = task.steps > 0;
        Action take = () => task.take(rewards);
        var state = quest.rewarded ? RewardState.Taken : isReady ? RewardState.Ready : RewardState.Shown;
        rewards.Fill<RewardItemComponent>(task.rewards.Length, (item, index) => item.SetInfo(task.rewards[index], state, take));
        SetCallback(isReady ? take : () => WindowSystem.Show<QuestScreen>(screen => screen.OnParametersPass(task)));
        SetEnabledState(!quest.rewarded);
        isGift = isReady;
        kind = isReady ? ButtonKind.Quiet : ButtonKind.Card;
        SetColor(isReady ? Theme.good : quest.questPoints > UsualPoints ? precious : null);
    }
}
