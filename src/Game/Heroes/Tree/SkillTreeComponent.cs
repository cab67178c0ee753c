using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Learning;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>A hero's skill tree, with a description of the selected skill.</summary>
public sealed class SkillTreeComponent : WindowComponent
{
    private const float InfoWidth = 340, Side = 24, FigureSize = 205, RoomForFigure = 860;

    /// <summary>The tree is about this many times as wide as the hero, who stands in front of its left end.</summary>
    private const int FiguresAcross = 5;

    private readonly HeroFigure figure = new();
    private readonly PassiveSkillGraphComponent tree;
    private readonly PassiveSkillInfoComponent info;
    private ProfileHero? hero;

    /// <summary>Whether there are skills where the hero stands, so that the tree needs a margin.</summary>
    private bool isCrowded;

    public SkillTreeComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        var stage = Add(new Group().Grow());
        tree = stage.Add(new PassiveSkillGraphComponent());
        stage.Add(figure.Size(FigureSize, FigureSize).Align(Align.Start, Align.End));
        info = Add(new PassiveSkillInfoComponent().Width(InfoWidth));
        tree.info = info;
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.ResourcesChanged);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        tree.ground = new BannerSurface(hero.info!.race!.uiColor);
        figure.picture = hero.skin!.GetIconResource(IconSize.Large);
        Refresh();
        var next = PassiveSkillsManager.GetGraph(hero.heroId).FindNext();
        if (tree.items.FirstOrDefault(item => item.node == next) is { } item) info.Show(item);
    }

    /// <summary>Shows the hero in front of the tree if there is enough room.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        figure.active = available.x >= RoomForFigure + InfoWidth;
        tree.padding = (figure.active && isCrowded ? FigureSize : Side, BannerSurface.Top, Side, BannerSurface.Bottom);
        return base.Measure(available);
    }

    private void Refresh()
    {
        if (hero == null) return;
        var graph = PassiveSkillsManager.GetGraph(hero.heroId);
        isCrowded = Array.Exists(graph.nodes, skill => skill.place.x < graph.size.x / FiguresAcross);
        tree.SetGraph(graph);
        info.Refresh();
    }
}
