using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Learning;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A hero's tree, and what the chosen skill does.</summary>
public sealed class SkillTreeComponent : WindowComponent
{
    private const float InfoWidth = 340, Side = 24;

    private readonly PassiveSkillGraphComponent tree;
    private readonly PassiveSkillInfoComponent info;
    private ProfileHero? hero;

    public SkillTreeComponent()
    {
        layout = new LineLayout(false, Theme.gap);
        tree = Add(new PassiveSkillGraphComponent().Grow().Padding((Side, BannerSurface.Top, Side, BannerSurface.Bottom)));
        info = Add(new PassiveSkillInfoComponent().Width(InfoWidth));
        tree.info = info;
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.ResourcesChanged);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        tree.ground = new BannerSurface(hero.info!.race!.uiColor);
        Refresh();
        var next = PassiveSkillsManager.GetGraph(hero.heroId).FindNext();
        if (tree.items.FirstOrDefault(item => item.node == next) is { } item) info.Show(item);
    }

    private void Refresh()
    {
        if (hero == null) return;
        tree.SetGraph(PassiveSkillsManager.GetGraph(hero.heroId));
        info.Refresh();
    }
}
