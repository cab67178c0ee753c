using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The advantages of a rank: a higher maximum level for the hero, and effects in battles.</summary>
internal sealed class RankBenefitsComponent : ListComponent
{
    public RankBenefitsComponent() => template = () => new Line();

    public void SetInfo(ProfileHero hero, int rank)
    {
        (PictureId icon, Func<string> text)[] gains =
        [
            ("sign/upgrade", () => Localization.Get("HeroRoad|Levels", hero.item.GetMaxLevel(rank))),
            .. from rules in GetRules(hero, rank)
               select (rules.GetIconResource(IconSize.Normal), (Func<string>)(() => TextPlaceholders.Write(rules.GetDescription(), rules.rules))),
        ];
        Fill<Line>(gains.Length, (line, index) => line.Show(gains[index].icon, gains[index].text));
    }

    private static IEnumerable<CustomRulesInfo> GetRules(ProfileHero hero, int rank)
        => (hero.info!.heroCustomRulesInfo?.customRulesForRanks ?? []).Where(entry => entry.rank == rank)
            .Select(entry => entry.customRulesInfo).OfType<CustomRulesInfo>().Where(rules => !rules.description.IsNone());

    private sealed class Line : WindowComponent
    {
        private readonly ImageComponent icon = new();
        private readonly TextComponent text = new() { maxLines = 3, bestFit = true };

        public Line()
        {
            layout = LineLayout.Row(Theme.smallGap);
            Add(icon.Size(Theme.iconSize, Theme.iconSize).Align(Align.Center));
            Add(text.Grow().Align(Align.Stretch, Align.Center));
        }

        public void Show(PictureId icon, Func<string> text)
        {
            this.icon.picture = icon;
            this.text.SetText(text);
        }
    }
}
