using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;

namespace VL2.Matches;

/// <summary>Shows how a match is won, and which special rules apply.</summary>
public sealed class RulesComponent : WindowComponent
{
    private const float IconSize = 40;

    private readonly ImageComponent icon = new();
    private readonly VariantsComponent choice = new() { repeatAfterBorder = true };
    private readonly TextComponent title = new() { role = TextRole.Heading };
    private readonly TextComponent text = new() { maxLines = 2, bestFit = true };
    private readonly TextComponent special = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };

    public RulesComponent()
    {
        layout = LineLayout.Column(2);
        Add(choice);
        var line = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        line.Add(icon.Size(IconSize, IconSize).Align(Align.Center));
        var texts = line.Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(title);
        texts.Add(text);
        Add(special);
    }

    /// <param name="chosen">The selected win mode.</param>
    /// <param name="onChosen">Called when the player chooses another win mode; null if the player can't change it.</param>
    public void SetMap(MapHeader map, ModType chosen, Action<ModType>? onChosen)
    {
        var rules = WinModeInfo.FindAll(map);
        choice.active = rules.Length > 1;
        title.active = rules.Length == 1;
        choice.SetItems(() => [.. rules.Select(info => Localization.Get(info.title))]);
        choice.SetWithoutNotify(int.Max(0, Array.FindIndex(rules, info => (info.modType & chosen) != 0)));
        choice.SetEnabledState(onChosen != null);
        choice.SetCallback(index =>
        {
            Explain(rules[index]);
            onChosen!(rules[index].modType);
        });
        Explain(rules[choice.currentIndex]);
    }

    /// <summary>Shows the special rules of a match, and its season, light and weather if they differ from the map's own.</summary>
    /// <param name="brought">The special rules that human players get because of certain computer players in the match.</param>
    public void ShowSpecialRules(MapHeader map, BattleStartParameters rules, bool isTournament = false, IEnumerable<CustomRulesInfo>? brought = null)
    {
        LocalizationKey[] all = [.. isTournament ? ["Tournament|Title"] : Array.Empty<LocalizationKey>(), .. MatchLook.FindSpecial(map, rules),
            .. (brought ?? []).Select(rule => rule.GetTitle())];
        special.SetText(() => string.Join(" · ", all.Select(rule => Localization.Get(rule))));
        special.active = special.text.Length > 0;
    }

    private void Explain(WinModeInfo info)
    {
        icon.picture = info.GetIconResource(Database.IconSize.Normal);
        title.SetText(info.title);
        text.SetText(info.description);
    }
}
