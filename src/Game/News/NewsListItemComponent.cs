using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.News;

/// <summary>A headline. What was read is paler.</summary>
internal sealed class NewsListItemComponent : ButtonComponent
{
    private const float PictureSize = 50, SignSize = 32, ReadAlpha = 0.6f;

    private readonly TextComponent header = new() { role = TextRole.Strong };
    private readonly TextComponent date = new() { role = TextRole.Small };
    private readonly ImageComponent sign = new() { picture = "icon/new" };

    public NewsListItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, new LineLayout(false, Theme.gap, Align.Center), (14, 6, 14, 14));
        icon.Size(PictureSize, PictureSize);
        var words = Add(new Group { layout = new LineLayout(true, 2) }.Grow().Align(Align.Stretch, Align.Center));
        words.Add(header);
        words.Add(date);
        Add(sign.Size(SignSize, SignSize).Align(Align.Center));
    }

    public bool isOpen { get; private set; }

    public override string description => $"button \"{header.text}\"";

    public void SetInfo(NewsResponseItemTO data, bool isOpen, Action onSelect)
    {
        this.isOpen = isOpen;
        var isSeen = NewsManager.IsSeen(data);
        SetIcon(data.imagePath!);
        header.SetValue(data.header);
        date.SetValue(TimeManager.DateToText(data.createTs));
        sign.active = !isSeen;
        icon.alpha = isSeen && !isOpen ? ReadAlpha : 1;
        SetColor(isOpen ? Theme.chalk : null);
        SetCallback(onSelect);
    }
}
