using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Quests;

/// <summary>Explains a quest or achievement with its task and rewards. Some quests can be replaced here.</summary>
internal sealed class QuestScreen : Container
{
    private const float Width = 560, RewardSize = 72;

    private readonly ListComponent rewards = new()
    {
        template = () => new RewardItemComponent(RewardSize, hasCaption: true), layout = LineLayout.Row(Theme.gap, Align.Center),
    };
    private QuestTask task = null!;
    private TextComponent title = null!, way = null!;
    private ButtonComponent another = null!, next = null!;

    public void OnParametersPass(QuestTask task) => this.task = task;

    public override void OnInit()
    {
        base.OnInit();
        var (name, howTo) = QuestText.Describe(task.quest);
        title.SetText(name);
        way.SetText(howTo);
        Get<QuestRowComponent>()!.SetInfo(task.quest);
        rewards.Fill<RewardItemComponent>(task.rewards.Length, (item, index) => item.SetInfo(task.rewards[index]));
        next.SetCallback(() => Hide());
        another.active = task.change != null;
        another.label.role = TextRole.Badge;
        another.SetCallback(() =>
        {
            Hide();
            task.change!();
        });
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, title = ui.Text(default, TextRole.Heading), ui.Panel(new QuestRowComponent()), way = ui.Text(),
            rewards.Align(Align.Center),
            ui.Centered(another = ui.Button("Quests|Change"), next = ui.NextButton("Common|Ok")));
        ui.Module(new BackgroundCloseable());
    }
}
