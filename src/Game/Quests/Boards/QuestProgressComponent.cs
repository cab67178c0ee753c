using KX.Content;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>
/// Shows what a quest asks for, and how far it is: at first what the player has seen before, then it counts up what matches have added to that.
/// </summary>
public sealed class QuestProgressComponent : WindowComponent, ICountedUp
{
    private const float PictureSize = 56, BriefPictureSize = 40, HeaderHeight = 27, BarHeight = 32, FireflySize = 24;

    /// <summary>Heights of two lines of words and of a low bar below them. Together they are no higher than the reward beside them.</summary>
    private const float WordsHeight = 36, LowBarHeight = 10;

    /// <summary>Marks a quest that only premium brings.</summary>
    private readonly ImageComponent firefly = new() { picture = "villager/firefly" };

    private readonly ImageComponent picture = new();
    private readonly TextComponent header = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly Group line = new() { layout = LineLayout.Row(2) };
    private readonly TextComponent call = new() { role = TextRole.Button, maxLines = 1, bestFit = true };
    private readonly ProgressComponent bar = new();
    private QuestTO quest = new();
    private bool isBrief, isCounting;

    public QuestProgressComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        var words = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Center));
        words.Add(line);
        line.Add(header.Height(HeaderHeight).Grow());
        line.Add(firefly.Size(FireflySize, FireflySize).Align(Align.Center));
        words.Add(bar.Height(BarHeight));
        words.Add(call.Height(BarHeight));
    }

    /// <summary>The title of the quest, or in a narrow row what it asks for.</summary>
    internal TextComponent words => header;

    /// <summary>Makes the part fit for narrow rows: what the quest asks for stands in place of the title, over a low bar.</summary>
    public void MakeBrief()
    {
        (isBrief, layout) = (true, LineLayout.Row(Theme.smallGap));
        picture.Size(BriefPictureSize, BriefPictureSize);
        header.Height(WordsHeight).maxLines = 2;
        bar.MinHeight(LowBarHeight).Height(LowBarHeight);
    }

    /// <param name="invitation">A text in place of the bar, when the reward can be taken here.</param>
    public void SetInfo(QuestTO quest, LocalizationKey invitation = default)
    {
        var info = QuestsManager.GetInfo(quest.clientId);
        picture.picture = QuestText.FindPicture(quest);
        picture.ownerColor = HeroesManager.instance.leader.GetLook().color;
        if (!isBrief) header.SetText(info?.title ?? default);
        call.SetText(invitation);
        call.active = !invitation.IsNone();
        bar.active = !call.active;
        line.active = !isBrief || bar.active;
        firefly.active = quest.premium;
        var isAnother = (quest.id, quest.maxProgress) != (this.quest.id, this.quest.maxProgress); // the next level of an achievement wants more
        this.quest = quest;
        if (isAnother) Show(QuestsManager.GetService().GetSeenProgress(quest));
    }

    public void CountUp(bool isCounting)
    {
        var isNews = QuestsManager.GetService().MarkAsSeen(quest);
        if (!isCounting || call.active) Show(quest.progress); // a hidden bar would only begin to count when the reward is taken
        else if (isNews)
        {
            this.isCounting = true;
            bar.AnimateTo(quest.GetShare(), Celebrate);
        }
        else if (!this.isCounting) Show(quest.progress); // a notice has counted it up meanwhile
    }

    /// <summary>Lets the number follow the bar as it grows.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (isCounting) Write((int)MathF.Round(bar.value * quest.maxProgress));
    }

    private void Show(int progress)
    {
        isCounting = false;
        bar.SetValue(progress / (float)quest.maxProgress);
        Write(progress);
    }

    private void Write(int progress) => (isBrief ? header : bar.label).SetQuest(quest, progress);

    private void Celebrate()
    {
        Show(quest.progress);
        if (!quest.IsReady()) return;
        picture.motion.Hop();
        Sound.Play("reward");
    }
}
