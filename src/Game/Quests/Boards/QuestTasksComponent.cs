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
/// The quests of one kind. As long as somebody looks at them each place keeps its card, and the next quest comes into the place of the last.
/// </summary>
internal sealed class QuestTasksComponent : ListComponent
{
    private const float Narrowest = 190;

    /// <summary>Fewer cards than this don't become any wider.</summary>
    private const int LeastInRow = 3;

    /// <summary>In lower windows, as for large texts, the quests are flat, or what they bring would lie below the edge.</summary>
    private const float HeightForCards = 640;

    private readonly Func<QuestTask[]> find;
    private readonly bool isFlat;

    /// <summary>The places of the quests, in the order of the cards.</summary>
    private readonly List<int> order = [];

    public static bool isWindowLow => WindowSystem.screen.height < HeightForCards;

    /// <summary>Whether other quests stand beside these, so that the cards fill all of their room.</summary>
    public bool sharesRow { get; set; }

    /// <summary>Whether the cards have the page for themselves, and are larger.</summary>
    public bool hasRoom { get; set; }

    /// <param name="isFlat">Whether they are as low as can be, where there are many.</param>
    public QuestTasksComponent(Func<QuestTask[]> find, bool isFlat = false)
    {
        (this.find, this.isFlat) = (find, isFlat || isWindowLow);
        template = () => new QuestTaskItemComponent(this.isFlat);
    }

    /// <summary>Finds all rewards that can be taken.</summary>
    public IEnumerable<RoadComponent.Reward> FindReady() => find().Where(task => task.quest.IsReady()).Select(task => task.reward);

    /// <summary>Lets the next update bring to the top what can be taken, and leave out what was taken.</summary>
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
            if (!isFlat) card.Enlarge(hasRoom);
            card.SetInfo(tasks[order[index]]);
        });
        active = order.Count > 0;
    }
}

/// <summary>
/// A card with a quest and its reward. All of it is one button, which takes the reward or explains the quest. Its parts keep their places whatever
/// happens, so nothing moves under the mouse.
/// </summary>
public sealed class QuestTaskItemComponent : ButtonComponent
{
    private const float RewardSize = 56, DotSize = 16;

    /// <summary>Whatever brings more points for the season than this looks more precious.</summary>
    private const int UsualPoints = 20;

    private static readonly Color precious = Color.Lerp(Theme.parchment, Theme.accent, 0.3f);

    private readonly QuestProgressComponent progress;
    private readonly ListComponent rewards = new() { layout = LineLayout.Row(4, Align.Center) };
    private readonly ListComponent steps = new()
    {
        template = () => new ImageComponent { picture = "icon/dot" }.Size(DotSize, DotSize),
        layout = LineLayout.Row(0, Align.Center),
        purpose = () => ("Quests|DeedSteps", "Quests|DeedStepsText"),
    };
    private readonly bool isFlat;
    private int id;

    /// <param name="isFlat">Whether all lies side by side.</param>
    public QuestTaskItemComponent(bool isFlat)
    {
        this.isFlat = isFlat;
        var edge = isFlat ? 2 : 10;
        (layout, padding) = (new LineLayout(isColumn: !isFlat, Theme.smallGap), (12, edge, 12, edge + ButtonSurface.Lip));
        Add(progress = new(isCard: !isFlat)).Grow();
        Add(steps.Align(Align.Center));
        // Keys and gamepads pass over rewards, since the whole card does the same.
        rewards.template = () => new RewardItemComponent(RewardSize) { skipsNavigation = true }.MinWidth(RewardSize).MinHeight(RewardSize);
        Add(rewards.MinHeight(RewardSize).Align(Align.Center));
    }

    public bool isReady { get; private set; }

    internal void Enlarge(bool isLarge) => progress.Enlarge(isLarge);

    internal void SetInfo(QuestTask task)
    {
        var quest = task.quest;
        if (id != 0 && id != quest.id) motion.Appear(); // the next one comes into the place of the last
        id = quest.id;
        isReady = quest.IsReady();
        progress.SetInfo(quest, isReady && !isFlat ? "Quests|Take" : default);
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
