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

/// <summary>
/// Shows a quest with its progress. It starts with the progress that the player has seen before, and then counts up to the current one.
/// </summary>
public sealed class QuestProgressComponent : WindowComponent, ICountedUp
{
    private const float PictureSize = 56, LowPictureSize = 48, CardPictureSize = 76, LargePictureSize = 150, FireflySize = 28;

    private const float WordsHeight = 50, LineHeight = 30, BarHeight = 16, CallHeight = 32;

    /// <summary>Marks a quest that requires premium.</summary>
    private readonly ImageComponent firefly = new() { picture = "villager/firefly" };

    private readonly ImageComponent picture = new();
    private readonly TextComponent words = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly ProgressComponent bar = new();
    private readonly TextComponent call = new() { role = TextRole.Button, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private QuestTO quest = new();
    private bool isCounting;

    /// <param name="isCard">Whether the picture is above the text instead of beside it.</param>
    public QuestProgressComponent(bool isCard = false)
    {
        layout = new LineLayout(isCard, Theme.smallGap);
        var size = isCard ? CardPictureSize : PictureSize;
        Add(picture.Size(size, size).Align(Align.Center)).Add(firefly.Size(FireflySize, FireflySize).Align(Align.End, Align.Start));
        var column = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(isCard ? Align.Stretch : Align.Center));
        column.Add(words.Height(WordsHeight)).textAlign = isCard ? TextAlign.Center : TextAlign.Left;
        var way = column.Add(new Group().Height(isCard ? CallHeight : BarHeight));
        way.Add(bar.MinHeight(BarHeight).Height(BarHeight).Align(Align.Stretch, Align.Center));
        way.Add(call);
    }

    /// <summary>Reduces the height to the minimum, with a single line of text.</summary>
    public QuestProgressComponent Lower()
    {
        picture.Size(LowPictureSize, LowPictureSize);
        words.Height(LineHeight).maxLines = 1;
        return this;
    }

    /// <summary>Enlarges the picture of a card if there is enough room.</summary>
    internal void Enlarge(bool isLarge)
    {
        var size = isLarge ? LargePictureSize : CardPictureSize;
        picture.Size(size, size);
    }

    /// <param name="invitation">A text instead of the progress bar, if the reward can be taken here.</param>
    public void SetInfo(QuestTO quest, LocalizationKey invitation = default)
    {
        call.SetText(invitation);
        call.active = !invitation.IsNone();
        bar.active = !call.active;
        picture.picture = QuestText.FindPicture(quest);
        picture.ownerColor = HeroesManager.instance.leader.GetLook().color;
        picture.purpose = () => QuestText.Tell(quest);
        firefly.active = quest.premium;
        var isAnother = (quest.id, quest.maxProgress) != (this.quest.id, this.quest.maxProgress); // the next achievement level has a higher goal
        this.quest = quest;
        if (isAnother) Show(QuestsManager.GetService().GetSeenProgress(quest));
    }

    public void CountUp(bool isCounting)
    {
        var isNews = QuestsManager.GetService().MarkAsSeen(quest);
        if (!isCounting || call.active) Show(quest.progress); // a hidden bar would start to count only after the reward is taken
        else if (isNews)
        {
            this.isCounting = true;
            bar.AnimateTo(quest.GetShare(), Celebrate);
        }
        else if (!this.isCounting) Show(quest.progress); // a notification has already counted it up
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
