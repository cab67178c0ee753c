using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>A shelf with the deeds, which are counted for ever. It is there from the first battle on.</summary>
internal sealed class DeedsComponent : PanelComponent
{
    private const float NarrowestDeed = 80, TitleWidth = 110;

    private readonly ListComponent list = new() { template = () => new DeedComponent(), layout = new GridLayout(NarrowestDeed, Theme.smallGap, 10) };

    public DeedsComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (LineLayout.Row(Theme.smallGap), (Theme.gap, 6));
        Add(new TextComponent { role = TextRole.Heading, maxLines = 2, bestFit = true }.Width(TitleWidth).Align(Align.Center))
            .SetText("Quests|Deeds");
        Add(list.Grow());
    }

    /// <summary>The deeds whose reward can be taken.</summary>
    public IEnumerable<DeedComponent> ready => list.FindAllDown<DeedComponent>().Where(deed => deed.isReady);

    /// <summary>Shows all deeds in places that never change, since on a shelf one knows where things stand.</summary>
    public void UpdateInfo()
    {
        var deeds = MetaQuestsManager.GetData().GetQuestsByType(MetaQuestType.ACHIEVEMENT);
        active = deeds.Length > 0;
        list.Fill<DeedComponent>(deeds.Length, (deed, index) => deed.SetInfo(deeds[index]));
    }
}

/// <summary>
/// A deed: something that the player does again and again. It has a star for each step, and shows how far the next one is. A press takes what the
/// deed has brought, or explains it.
/// </summary>
public sealed class DeedComponent : ButtonComponent
{
    private const float PictureSize = 46, StarSize = 14, BarHeight = 12;

    private readonly ImageComponent picture = new();
    private readonly ListComponent stars = new()
    {
        template = () => new ImageComponent { picture = "icon/star" }.Size(StarSize, StarSize),
        layout = LineLayout.Row(0, Align.Center),
    };
    private readonly ProgressComponent way = new();
    private (long id, int level)? shown;

    public DeedComponent()
    {
        (layout, padding) = (LineLayout.Column(2), (4, 3, 4, 3 + ButtonSurface.Lip));
        Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(stars.Height(StarSize).Align(Align.Center));
        Add(way.Height(BarHeight));
    }

    public bool isReady { get; private set; }

    public void SetInfo(MetaQuestsTO.MetaQuestTO deed)
    {
        var task = QuestTask.Of(deed);
        isReady = task.quest.IsReady();
        picture.picture = isReady && task.rewards is [var reward, ..] ? GameResourcesManager.Get(reward).GetIcon(Database.IconSize.Large)
            : QuestsManager.GetInfo(deed.clientId)?.iconResource ?? default;
        picture.ownerColor = HeroesManager.instance.leader.GetLook().color;
        stars.Fill<ImageComponent>(deed.levels, (star, level) => star.look = level < deed.currentLevel ? Look.Normal : Look.Grey);
        if (shown == (deed.id, deed.currentLevel)) way.AnimateTo(task.quest.GetShare());
        else way.SetValue(task.quest.GetShare());
        if (shown is { } before && before.level < deed.currentLevel) motion.Hop();
        shown = (deed.id, deed.currentLevel);
        SetCallback(isReady ? () => task.take(picture) : () => Tips.Explain(this, new TaskTipComponent(task)));
        if (!isReady) kind = ButtonKind.Bare;
    }
}
