using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Quests;

/// <summary>
/// The quests of one kind. As long as somebody looks at them each place keeps its row, and the next quest comes into the place of the last.
/// </summary>
internal sealed class QuestTasksComponent : ListComponent
{
    private readonly Func<QuestTask[]> find;

    /// <summary>The places of the quests, in the order of the rows.</summary>
    private readonly List<int> order = [];

    public QuestTasksComponent(Func<QuestTask[]> find) => (this.find, template) = (find, () => new QuestTaskItemComponent());

    /// <summary>The rows whose reward can be taken.</summary>
    public IEnumerable<QuestTaskItemComponent> ready => this.FindAllDown<QuestTaskItemComponent>().Where(row => row.isReady);

    /// <summary>Lets the next update bring to the top what can be taken, and leave out what was taken.</summary>
    public void Sort() => order.Clear();

    public void UpdateInfo()
    {
        var tasks = find().DistinctBy(task => task.quest.placeIndex).ToDictionary(task => task.quest.placeIndex);
        var open = tasks.Values.Select(task => task.quest).Where(quest => !quest.rewarded).Sort();
        order.RemoveAll(place => !tasks.ContainsKey(place));
        order.AddRange(open.Select(quest => quest.placeIndex).Except(order));
        Fill<QuestTaskItemComponent>(order.Count, (row, index) => row.SetInfo(tasks[order[index]]));
        active = order.Count > 0;
    }
}

/// <summary>
/// A row with a quest and its reward. All of it is one button, which takes the reward or offers another quest. Its parts keep their places whatever
/// happens, so nothing moves under the mouse.
/// </summary>
public sealed class QuestTaskItemComponent : ButtonComponent
{
    private const float Height = 62, RewardSize = 35;

    /// <summary>Whatever brings more points for the season than this looks more precious.</summary>
    private const int UsualPoints = 20;

    private static readonly Color precious = Color.Lerp(Theme.parchment, Theme.accent, 0.3f);

    private readonly QuestProgressComponent progress = new();
    private readonly ListComponent rewards = new() { layout = LineLayout.Row(2) };
    private int id;

    public QuestTaskItemComponent()
    {
        (layout, padding) = (LineLayout.Row(Theme.smallGap), (8, 3, 8, 3 + ButtonSurface.Lip));
        box.minimum = new(0, Height);
        Add(progress.Grow().Align(Align.Center)).MakeBrief();
        // Keys and gamepads pass over rewards, since the whole row does the same.
        rewards.template = () => new RewardItemComponent(RewardSize) { skipsNavigation = true }.MinWidth(RewardSize).MinHeight(RewardSize);
        Add(rewards.MinHeight(RewardSize).Align(Align.Center));
    }

    public bool isReady { get; private set; }

    /// <summary>The text of what the quest asks for.</summary>
    internal TextComponent words => progress.words;

    internal void SetInfo(QuestTask task)
    {
        var quest = task.quest;
        if (id != 0 && id != quest.id) motion.Appear(); // the next one comes into the place of the last
        id = quest.id;
        isReady = quest.IsReady();
        progress.SetInfo(quest, isReady ? "Quests|Take" : default);
        progress.CountUp(isCounting: true);
        Action take = () => task.take(rewards);
        var state = quest.rewarded ? RewardState.Taken : isReady ? RewardState.Ready : RewardState.Shown;
        rewards.Fill<RewardItemComponent>(task.rewards.Length, (item, index) => item.SetInfo(task.rewards[index], state, take));
        SetCallback(isReady ? take : task.change ?? (() => Tips.Explain(this, new TaskTipComponent(task))));
        SetEnabledState(!quest.rewarded);
        if (isReady) return; // the page marks it among all that can be taken
        kind = ButtonKind.Card;
        isGift = false;
        SetColor(quest.questPoints > UsualPoints ? precious : null);
    }
}
