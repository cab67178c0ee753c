using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>A shelf with what is counted for ever. It is there from the first battle on.</summary>
internal sealed class DeedsComponent : PanelComponent
{
    private const float NarrowestDeed = 80, TitleWidth = 110;

    private readonly ListComponent list = new() { template = () => new DeedComponent(), layout = new GridLayout(NarrowestDeed, Theme.smallGap, 10) };

    public DeedsComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(false, Theme.smallGap), (Theme.gap, 6));
        Add(new TextComponent { role = TextRole.Heading, maxLines = 2, bestFit = true }.Width(TitleWidth).Align(Align.Center))
            .SetText("Quests|Deeds");
        Add(list.Grow());
    }

    /// <summary>Those whose reward can be taken.</summary>
    public IEnumerable<DeedComponent> ready => list.FindAllDown<DeedComponent>().Where(deed => deed.isReady);

    /// <summary>They keep their places: on a shelf one knows where things stand.</summary>
    public void UpdateInfo()
    {
        var deeds = MetaQuestsManager.GetData().GetQuestsByType(MetaQuestType.ACHIEVEMENT);
        active = deeds.Length > 0;
        list.Fill<DeedComponent>(deeds.Length, (deed, index) => deed.SetInfo(deeds[index]));
    }
}
