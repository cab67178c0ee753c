using System.Globalization;
using System.Text.RegularExpressions;
using KX.Content;
using Stage.Texts;
using VL2.Database.EnergySkills;

namespace VL2.Database;

public static partial class SkillDescriptionExt
{
    extension(SkillDescriptionInfo card)
    {
        /// <summary>
        /// What the skill does. Its text takes all numbers from the skill itself, by the class and the field that holds them, such as
        /// <c>{UnitsFreeze.maxFreezeDuration}</c>, so they stay true whatever the balance becomes.
        /// </summary>
        /// <param name="skill">With the upgrades of a match; otherwise as the card has it.</param>
        public string Describe(SkillData? skill = null)
            => Number().Replace(Localization.Get(card.description), found => Write(
                Find(skill ?? card.skillResource!, found.Groups["class"].Value, found.Groups["field"].Value), found.Groups["way"].Value));
    }

    private static float Find(SkillData skill, string @class, string path)
    {
        var part = skill.GetParts().First(part => part.GetType().Name == @class);
        var value = path.Split('.').Aggregate(part, (holder, field) => holder.GetType().GetField(field)!.GetValue(holder)!);
        return value switch
        {
            GameDataInt number => number,
            GameDataFloat number => number,
            _ => Convert.ToSingle(value, CultureInfo.InvariantCulture),
        };
    }

    /// <param name="way">A factor can be told as how much more or less that is, and a share in percent.</param>
    private static string Write(float value, string way) => way switch
    {
        "more" => $"{value - 1:0%}",
        "less" => $"{1 - 1 / value:0%}",
        "share" => $"{value:0%}",
        _ => $"{value:0.#}",
    };

    [GeneratedRegex(@"\{(?<class>\w+)\.(?<field>[\w.]+)(:(?<way>\w+))?\}")]
    private static partial Regex Number();
}
