using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>A skill in a hero's hands: what it does there, what it costs, and what they have learned to make it better.</summary>
internal sealed class OwnSkillComponent : WindowComponent
{
    private const float PictureSize = 72, SmallPictureSize = 44;

    private readonly ImageComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly TextComponent text, learned = new() { role = TextRole.Small, maxLines = 2, bestFit = true, color = Theme.good };
    private readonly CardNumbersComponent numbers = new();

    /// <param name="isShort">Only what it does.</param>
    public OwnSkillComponent(bool isShort)
    {
        var pictureSize = isShort ? SmallPictureSize : PictureSize;
        layout = new LineLayout(false, Theme.smallGap);
        Add(picture.Size(pictureSize, pictureSize).Align(Stage.Windows.Align.Start));
        var words = Add(new Group { layout = new LineLayout(true, 2) }.Grow());
        var head = words.Add(new Group { layout = new LineLayout(false, 4) });
        head.Add(title.Grow().Align(Stage.Windows.Align.Center));
        head.Add(numbers).active = !isShort;
        text = words.Add(new TextComponent { role = isShort ? TextRole.Small : TextRole.Body, maxLines = 6, bestFit = true });
        words.Add(learned);
    }

    public void SetInfo(OwnSkill own)
    {
        var (info, skill) = (own.skill.skillDescription!, own.Create()!);
        picture.picture = info.GetIconResource(IconSize.Normal);
        title.SetText(info.GetTitle());
        text.SetValue(info.Describe(skill));
        numbers.SetInfo(info.cost, own.GetRest(skill));
        learned.active = own.learned.Length > 0;
        learned.SetText("Details|Learned", string.Join(", ", own.learned.Select(skill => Localization.Get(skill.GetTitle()))));
    }
}
