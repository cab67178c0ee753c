using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>How many more the player has now of what they collect, and how near that brings the next level.</summary>
internal sealed class GrowthComponent : WindowComponent
{
    private const float BarWidth = 300;

    private readonly int gained, owned, needed;
    private readonly TextComponent number = new() { role = TextRole.BigNumber, textAlign = TextAlign.Center };
    private readonly ProgressComponent bar = new();

    /// <param name="owned">With what was gained.</param>
    /// <param name="needed">For the next level; 0 where there is none.</param>
    private GrowthComponent(int gained, int owned, int needed)
    {
        (this.gained, this.owned, this.needed) = (gained, owned, needed);
        layout = new LineLayout(true, Theme.smallGap);
        Add(number).SetValue(gained, "+{0:#,0}");
        if (needed == 0) return;
        Add(bar.Width(BarWidth).Align(Align.Center));
        ShowOwned(int.Max(0, owned - gained), isCounting: false); // the first copy is the card itself
    }

    private static LocalProfile profile => SocialUtils.player;

    public static GrowthComponent OfSouls(DropEntry entry)
    {
        var hero = profile.GetHeroItem(entry.id);
        return new(entry.count, hero?.souls ?? 0, hero == null ? 0 : HeroesManager.GetItem(entry.id).GetSoulsByLevel(hero.level));
    }

    public static GrowthComponent OfCopies(DropEntry entry)
    {
        var card = profile.skills.GetSkillById(entry.id);
        return new(entry.count, card?.cards ?? 0, card?.nextLevel?.cards ?? 0);
    }

    public void Grow()
    {
        number.SetValue(0);
        number.SetValue(gained, "+{0:#,0}", countUp: true);
        if (needed > 0) ShowOwned(owned, isCounting: true);
    }

    private void ShowOwned(int count, bool isCounting)
    {
        bar.label.SetValue(count, $"{{0:#,0}} / {Localization.Write(needed)}", isCounting);
        if (isCounting) bar.AnimateTo((float)count / needed);
        else bar.SetValue((float)count / needed);
    }
}
