using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.ServerApi;

namespace VL2.News;

/// <summary>A group of headlines with a title. Hidden if it is empty.</summary>
internal sealed class NewsComponent : PanelComponent
{
    private readonly ListComponent list = new() { template = () => new NewsListItemComponent() };

    public NewsComponent(LocalizationKey title) : base(PanelKind.Wood)
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 6));
        Add(new TextComponent { role = TextRole.Heading }).SetText(title);
        Add(list);
    }

    public void SetInfo(NewsResponseItemTO[] data, NewsResponseItemTO? open, Action<NewsResponseItemTO> onSelect)
    {
        active = data.Length > 0;
        list.Fill<NewsListItemComponent>(data.Length, (item, index) => item.SetInfo(data[index], data[index] == open, () => onSelect(data[index])));
    }
}

/// <summary>A headline that shows whether its news item has been read.</summary>
internal sealed class NewsListItemComponent : ButtonComponent
{
    private const float PictureSize = 50, SignSize = 32, ReadAlpha = 0.6f;

    private readonly TextComponent header = new() { role = TextRole.Strong };
    private readonly TextComponent date = new() { role = TextRole.Small };
    private readonly ImageComponent sign = new() { picture = "icon/new" };

    public NewsListItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, LineLayout.Row(Theme.gap, Align.Center), (14, 6, 14, 14));
        icon.Size(PictureSize, PictureSize);
        var texts = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Stretch, Align.Center));
        texts.Add(header);
        texts.Add(date);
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
        date.SetText(() => TimeManager.SharedDateToText(data.createTs));
        sign.active = !isSeen;
        icon.alpha = isSeen && !isOpen ? ReadAlpha : 1;
        SetColor(isOpen ? Theme.chalk : null);
        SetCallback(onSelect);
    }
}
