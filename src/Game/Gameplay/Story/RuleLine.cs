using KX.Content;
using Stage.Texts;
using VL2.Database;

namespace VL2.Gameplay.Story;

/// <summary>Something that is otherwise than usual in a match, in one line.</summary>
/// <param name="write">Its words in the language of the player.</param>
public readonly record struct RuleLine(PictureId picture, Func<string> write)
{
    private static readonly PictureId usual = "icon/options";

    public RuleLine(LocalizationKey text) : this(usual, () => Localization.Get(text)) { }

    /// <summary>Some rules need no words.</summary>
    public static IEnumerable<RuleLine> Of(IEnumerable<CustomRulesInfo?> rules)
        => from rule in rules
           where rule?.keyGameplayTooltip.IsNone() == false
           let picture = rule.GetIconResource(IconSize.Normal)
           select new RuleLine(picture.isEmpty ? usual : picture, rule.Describe);

    /// <param name="numbers">Of the rules that only one match has.</param>
    public static RuleLine[] Of(int[]? numbers)
        => [.. Of((numbers
            ?? []).Select(number => Database.Managers.DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == number)))];
}
