using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Says that a hero leads the player's next match, or lets them do it.</summary>
internal sealed class LeadComponent : WindowComponent
{
    private const float CrownSize = 34;

    private readonly ButtonComponent button = new();
    private readonly Group leads = new() { layout = new LineLayout(false, Theme.smallGap, Align.Center) };
    private ProfileHero? hero;

    public LeadComponent()
    {
        Add(button);
        Add(leads.Align(Align.Stretch, Align.Center));
        leads.Add(new ImageComponent { picture = "icon/crown" }.Size(CrownSize, CrownSize).Align(Align.Center));
        leads.Add(new TextComponent { role = TextRole.Strong, maxLines = 2, bestFit = true }.Align(Align.Center)).SetText("Hero|Leads");
        button.SetText("Hero|Lead");
        button.SetIcon("icon/crown");
        button.icon.Size(CrownSize, CrownSize);
        button.label.role = TextRole.Badge;
        button.SetCallback(() => HeroesManager.instance.chosen = hero!.info!);
        this.Follow(Refresh, CallbackEventType.HeroChanged, CallbackEventType.BinDataChanged);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        Refresh();
    }

    private void Refresh()
    {
        if (hero == null) return;
        active = hero.CanPlay();
        leads.active = HeroesManager.instance.leader.clientId == hero.heroId;
        button.active = !leads.active;
    }
}
