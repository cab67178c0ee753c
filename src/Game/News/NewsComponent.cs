using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.News;

/// <summary>The headlines of one group, below its name. Without any there is nothing to see.</summary>
internal sealed class NewsComponent : PanelComponent
{
    private readonly ListComponent list = new() { template = () => new NewsListItemComponent() };

    public NewsComponent(LocalizationKey title) : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), (Theme.gap, Theme.gap, Theme.gap, Theme.gap + 6));
        Add(new TextComponent { role = TextRole.Heading }).SetText(title);
        Add(list);
    }

    public void SetInfo(NewsResponseItemTO[] data, NewsResponseItemTO? open, Action<NewsResponseItemTO> onSelect)
    {
        active = data.Length > 0;
        list.Fill<NewsListItemComponent>(data.Length, (item, index) => item.SetInfo(data[index], data[index] == open, () => onSelect(data[index])));
    }
}
