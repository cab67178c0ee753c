using KX.Content;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Shows a quest with the progress that the player has already seen. <see cref="CountUp"/> then raises it to the current progress.</summary>
public abstract class QuestProgressComponent : WindowComponent, ICountedUp
{
    private const float FireflySize = 28, BarHeight = 16;

    protected readonly ImageComponent picture = new();
    protected readonly TextComponent words = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    protected readonly ProgressComponent bar = new();

    /// <summary>Marks a quest that premium has added.</summary>
    private readonly ImageComponent firefly = new() { picture = "villager/firefly" };

    private QuestTO quest = new();
    private bool isCounting;

    protected QuestProgressComponent(float pictureSize)
    {
        Add(picture.Size(pictureSize, pictureSize).Align(Align.Center)).Add(firefly.Size(FireflySize, FireflySize).Align(Align.End, Align.Start));
        bar.MinHeight(BarHeight).Height(BarHeight);
    }

    public void SetInfo(QuestTO quest)
    {
        picture.picture = QuestText.FindPicture(quest);
        picture.ownerColor = HeroesManager.instance.leader.GetLook().color;
        picture.purpose = () => QuestText.Describe(quest);
        firefly.active = quest.premium;
        var isAnother = (quest.id, quest.maxProgress) != (this.quest.id, this.quest.maxProgress); // an achievement keeps its id at the next level
        this.quest = quest;
        if (isAnother) Show(QuestsManager.GetService().GetSeenProgress(quest));
    }

    public void CountUp(bool isCounting)
    {
        var hasChanged = QuestsManager.GetService().MarkAsSeen(quest);
        if (!isCounting || !bar.active) Show(quest.progress); // a hidden bar would start to count only after the reward is claimed
        else if (hasChanged)
        {
            this.isCounting = true;
            bar.AnimateTo(quest.GetShare(), Celebrate);
        }
        else if (!this.isCounting) Show(quest.progress); // the player has already seen this progress
    }

    /// <summary>Updates the number together with the bar.</summary>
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

    private void Write(int progress) => words.SetQuest(quest, progress);

    private void Celebrate()
    {
        Show(quest.progress);
        if (!quest.IsReady()) return;
        picture.motion.Hop();
        Sound.Play("reward");
    }
}

/// <summary>Shows a quest in a row: the picture, and beside it two lines of text above the bar.</summary>
public class QuestRowComponent : QuestProgressComponent
{
    public QuestRowComponent() : this(pictureSize: 56, wordsHeight: 50) { }

    protected QuestRowComponent(float pictureSize, float wordsHeight) : base(pictureSize)
    {
        layout = LineLayout.Row(Theme.smallGap);
        var column = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Center));
        column.Add(words.Height(wordsHeight));
        column.Add(bar);
    }
}

/// <summary>A low row with a single line of text, for notifications.</summary>
public sealed class LowQuestRowComponent : QuestRowComponent
{
    public LowQuestRowComponent() : base(pictureSize: 48, wordsHeight: 30) => words.maxLines = 1;
}

/// <summary>
/// Shows a quest in a column: the picture, the text and the bar. If the reward can be taken, an invitation to take it replaces the bar.
/// </summary>
internal sealed class QuestTileComponent : QuestProgressComponent
{
    private const float PictureSize = 76, LargePictureSize = 150, WordsHeight = 50, LastHeight = 32;

    private readonly TextComponent invitation = new() { role = TextRole.Button, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    public QuestTileComponent() : base(PictureSize)
    {
        layout = LineLayout.Column(Theme.smallGap);
        var column = Add(new Group { layout = LineLayout.Column(2) }.Grow());
        column.Add(words.Height(WordsHeight)).textAlign = TextAlign.Center;
        var last = column.Add(new Group().Height(LastHeight));
        last.Add(bar.Align(Align.Stretch, Align.Center));
        last.Add(invitation);
    }

    /// <summary>Sets whether the picture is enlarged.</summary>
    public void Enlarge(bool isLarge)
    {
        var size = isLarge ? LargePictureSize : PictureSize;
        picture.Size(size, size);
    }

    /// <param name="text">The text that replaces the bar; <c>default</c> to show the bar again.</param>
    public void Invite(LocalizationKey text)
    {
        invitation.SetText(text);
        invitation.active = !text.IsNone();
        bar.active = !invitation.active;
    }
}
