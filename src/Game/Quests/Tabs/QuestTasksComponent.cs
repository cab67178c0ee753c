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
/// A list of quests of the same kind. While the page is open, a new quest appears in the same position as the quest that it replaces.
/// </summary>
internal sealed class QuestTasksComponent : ListComponent
{
    private const float MinWidth = 190;

    /// <summary>If the width allows it, there are at least this many columns, so that one or two cards don't become too wide.</summary>
    private const int MinColumns = 3;

    /// <summary>
    /// In windows lower than this, each card has its rewards beside the text instead of below it, so that the rewards stay visible.
    /// </summary>
    private const float HeightForCards = 640;

    private readonly Func<QuestTask[]> find;
    private readonly bool isFlat;

    /// <summary>The server's positions of the quests, in the order of the cards.</summary>
    private readonly List<int> order = [];

    public static bool isWindowLow => WindowSystem.screen.height < HeightForCards;

    /// <summary>Whether even a single card fills the whole width, for lists that share a row with others.</summary>
    public bool sharesRow { get; set; }

    /// <summary>Whether the pictures on the cards are enlarged, because there is no reward road below the cards.</summary>
    public bool hasRoom { get; set; }

    /// <param name="isFlat">Whether everything on a card is in one row, for long lists.</param>
    public QuestTasksComponent(Func<QuestTask[]> find, bool isFlat = false)
    {
        (this.find, this.isFlat) = (find, isFlat || isWindowLow);
        template = () => new QuestTaskItemComponent(this.isFlat);
    }

    /// <summary>Finds all rewards that can be taken.</summary>
    public IEnumerable<RoadComponent.Reward> FindReady() => find().Where(task => task.quest.IsReady()).Select(task => task.reward);

    /// <summary>Lets the next update put quests with available rewards first, and remove quests whose rewards were taken.</summary>
    public void Sort() => order.Clear();

    public void UpdateInfo()
    {
        var tasks = find().DistinctBy(task => task.quest.placeIndex).ToDictionary(task => task.quest.placeIndex);
        var open = tasks.Values.Select(task => task.quest).Where(quest => !quest.rewarded).Sort();
        order.RemoveAll(place => !tasks.ContainsKey(place));
        order.AddRange(open.Select(quest => quest.placeIndex).Except(order));
        var columns = int.Max(sharesRow ? 1 : MinColumns, order.Count);
        layout = isFlat ? LineLayout.Column(Theme.smallGap) : new GridLayout(MinWidth, Theme.smallGap, columns);
        Fill<QuestTaskItemComponent>(order.Count, (card, index) =>
        {
            card.Enlarge(hasRoom);
            card.SetInfo(tasks[order[index]]);
        });
        active = order.Count > 0;
    }
}

/// <summary>
/// The card of a quest or achievement with its rewards. The whole card is a button, which claims the rewards if they are available, and otherwise
/// explains the quest.
/// </summary>
public sealed class QuestTaskItemComponent : ButtonComponent
{
    private const float RewardSize = 56, DotSize = 16;

    /// <summary>Quests with more season points than this are highlighted.</summary>
    private const int UsualPoints = 20;

    private static readonly Color precious = Color.Lerp(Theme.parchment, Theme.accent, 0.3f);

    private readonly QuestProgressComponent progress;
    private readonly QuestTileComponent? tile;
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
        var edge = isFlat ? 5 : 10;
        (layout, padding) = (new LineLayout(isColumn: !isFlat, Theme.smallGap), (12, edge, 12, edge + ButtonSurface.Lip));
        Add(progress = isFlat ? new QuestRowComponent() : tile = new()).Grow();
        Add(steps.Align(Align.Center));
        // Keys and gamepads select only the whole card, which takes the rewards or opens a window that shows them.
        rewards.template = () => new RewardItemComponent(RewardSize) { skipsNavigation = true }.MinWidth(RewardSize).MinHeight(RewardSize);
        Add(rewards.MinHeight(RewardSize).Align(Align.Center));
    }

    public bool isReady { get; private set; }

    /// <summary>Sets whether the picture is enlarged. Cards with everything in one row ignore this.</summary>
    internal void Enlarge(bool isLarge) => tile?.Enlarge(isLarge);

    internal void SetInfo(QuestTask task)
    {
        var quest = task.quest;
        if (id != 0 && id != quest.id) motion.Appear(); // the card now shows another quest
        id = quest.id;
        isReady = quest.IsReady();
        progress.SetInfo(quest);
        tile?.Invite(isReady ? "Quests|Take" : default);
        progress.CountUp(isCounting: true);
        steps.Fill<ImageComponent>(task.steps, (dot, step) => dot.colorMode = step < task.stepsDone ? ColorMode.Normal : ColorMode.Grey);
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
