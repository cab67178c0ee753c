using KX;
using KX.Content;
using Stage.Texts;
using VL2.Database;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>A reward or a price as players see it: its name, its picture, and how much of it there is.</summary>
/// <param name="subject">The hero, card or chest that it is or belongs to, if it is a certain one.</param>
public sealed record GameResource(GameResourceInfo info, int value = 0, IDatabaseItemInfo? subject = null)
{
    public Type type => info.type;

    /// <summary>What only belongs to its subject shows the subject's picture with a sign of its own.</summary>
    private bool isSubject => subject != null && info.titleOf.IsNone();

    public string GetTitle()
        => isSubject ? Localization.Get(subject!.GetTitle())
            : subject != null ? Localization.Get(info.titleOf, Localization.Get(subject.GetTitle()))
            : Localization.Get(info.GetTitle(), value);

    /// <summary>What it is good for.</summary>
    public string GetDescription()
        => !isSubject || subject!.GetDescription().IsNone() ? Localization.Get(info.GetDescription())
            : subject is SkillDescriptionInfo card ? card.Describe()
            : Localization.Get(subject.GetDescription());

    public PictureId GetIcon(IconSize size = IconSize.Normal) => subject?.GetIconResource(size) ?? info.GetIconResource(value, size);

    /// <summary>What marks the picture of a subject to which it only belongs.</summary>
    public PictureId GetMark() => subject == null || isSubject ? default : info.GetIconResource(IconSize.Small);

    /// <summary>How much of it there is.</summary>
    public string GetCaption(OutputValueFormat format = OutputValueFormat.Default)
        => (format == OutputValueFormat.Default ? info.defaultValueFormat : format) switch
        {
            OutputValueFormat.X => NA.X(value),
            OutputValueFormat.Sign => NA.Sign(value),
            OutputValueFormat.SignPercent => NA.SignPercent(value),
            OutputValueFormat.Days => Localization.Get("Resource|Days", value),
            OutputValueFormat.Title or OutputValueFormat.TitleWithValue => GetTitle(),
            _ => value.ToString(info.valueOutputFormat, System.Globalization.CultureInfo.InvariantCulture),
        };
}
