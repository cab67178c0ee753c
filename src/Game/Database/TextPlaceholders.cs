using System.Globalization;
using System.Text.RegularExpressions;
using KX.Content;
using Stage.Texts;
using VL2.Database.CustomRules;
using VL2.Database.Managers;

namespace VL2.Database;

/// <summary>
/// Inserts numbers from records into texts, so that the texts stay true when the balance changes. A placeholder names the class, the field and the
/// format, such as <c>{UnitsSpeed.factor:more}</c>. If a number follows the format, the value is multiplied by it:
/// <c>{UnitsAttack.factor:share100}</c> becomes 105 if the factor is 1.05.
/// </summary>
public static partial class TextPlaceholders
{
    private const string Percent = "0.#%";
    private const float SmallShare = 0.0995f;

    /// <param name="parts">The objects that contain the numbers. There must be one for each class in the text's placeholders.</param>
    /// <param name="next">The same objects after a change. Numbers that differ are written as "2% → 4%".</param>
    public static string Write(LocalizationKey text, IReadOnlyCollection<object> parts, IReadOnlyCollection<object>? next = null)
        => Number().Replace(Localization.Get(text), found =>
        {
            if (next == null) return Write(found, parts, isRough: true);
            var (now, then) = (Write(found, parts), Write(found, next));
            return now == then ? now : $"{now}\u00a0→\u00a0{then}";
        });

    /// <summary>Writes the total effect of several equal bonuses before and after one more is added, such as "3 → 4".</summary>
    /// <param name="times">The number of bonuses before the new one.</param>
    public static string WriteIncrease(LocalizationKey text, IReadOnlyCollection<object> parts, int times) => times == 0 ? Write(text, parts)
        : Number().Replace(Localization.Get(text), found => $"{Write(found, parts, times: times)} → {Write(found, parts, times: times + 1)}");

    /// <param name="isRough">Whether percentages of 10% or more are rounded to whole numbers.</param>
    private static string Write(Match found, IEnumerable<object> parts, bool isRough = false, int times = 1)
    {
        var (way, field) = (found.Groups["way"].Value, found.Groups["field"].Value);
        float? whole = found.Groups["whole"] is { Success: true } group ? float.Parse(group.Value, CultureInfo.InvariantCulture) : null;
        if (way == "gain") return WriteCount(SkillNumbers.FindGain(parts.OfType<ModSkill>().First()) * (whole ?? 1));
        var one = Find(parts, found.Groups["class"].Value, field);
        var all = field.Contains("factor", StringComparison.OrdinalIgnoreCase) ? MathF.Pow(one, times) : one * times;
        var (number, format) = Measure(all, way);
        if (whole != null) return WriteCount(number * whole.Value);
        return number.ToString(isRough && format == Percent && number >= SmallShare ? "0%" : format, Localization.numbers);
    }

    private static string WriteCount(float count) => count.ToString("#,0.#", Localization.numbers);

    /// <summary>Converts a value of a record to the unit that players know, and returns the number format for it.</summary>
    private static (float number, string format) Measure(float value, string format) => format switch
    {
        // The first four show how much a factor changes a number. "percent" is for values that are percentages already.
        "more" => (value - 1, Percent),
        "less" => (1 - 1 / value, Percent),
        "faster" => (1 / value - 1, Percent),
        "saved" => (1 - value, Percent),
        "share" => (value, Percent),
        "percent" => (value / 100, Percent),
        "seconds" => (value / 1000, "0.#"), // for rules that use milliseconds
        "minutes" => (value / 60, "0.#"),
        // Energy is written in the units that players see in battles.
        "energy" => (ManaConversion.GetUISkillCost(value), "0.#"),
        "stars" => (CountStars(value), "0.#"),
        "starpart" => (CountStars(value), Percent),
        "fullstars" => (MathF.Floor(CountStars(value)), "0"),
        "gathered" => (value / DatabaseManager.GetFilteredFirst<HeroInfo>()!.passiveEnergyPerSecond, "0.#"), // the seconds to gain this much energy
        _ => (value, "0.#"),
    };

    private static float CountStars(float morale)
        => DatabaseManager.GetFilteredFirst<MoraleInfo>()!.GetLevelIndexFromPoints(morale, out var progress) + progress;

    private static float Find(IEnumerable<object> parts, string @class, string path)
    {
        var part = parts.First(part => part.GetType().Name == @class);
        return path.Split('.').Aggregate(part, GetMember) switch
        {
            OverridableInt number => number,
            OverridableFloat number => number,
            var value => Convert.ToSingle(value, CultureInfo.InvariantCulture),
        };
    }

    /// <param name="name">The name of a field or a property, or an index in a list.</param>
    private static object GetMember(object holder, string name)
    {
        if (holder is Array list) return list.GetValue(int.Parse(name, CultureInfo.InvariantCulture))!;
        return holder.GetType().GetField(name)?.GetValue(holder) ?? holder.GetType().GetProperty(name)!.GetValue(holder)!;
    }

    [GeneratedRegex(@"\{(?<class>\w+)\.(?<field>[\w.]+)(:(?<way>[a-z]+)(?<whole>[\d.]+)?)?\}")]
    private static partial Regex Number();
}
