using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A reward or a price as it is displayed: with name, picture and amount.</summary>
/// <param name="subject">The object that the reward is or belongs to, such as a hero, card or chest; null if there is none.</param>
public sealed record GameResource(GameResourceInfo info, int value, IDatabaseItemInfo? subject = null)
{
    public GiftType type => info.type;

    /// <summary>The look that the reward consists of; null for other rewards, and for a random look.</summary>
    public ProfileSkin? look { get; init; }

    /// <summary>The server's own description of the reward; null if it hasn't sent one.</summary>
    public string? text { get; init; }

    /// <summary>Whether the amount would be written as "x1".</summary>
    public bool isOne => value == 1 && info.defaultValueFormat == OutputValueFormat.X;

    /// <summary>Whether the resource belongs to a feature that the player hasn't unlocked yet.</summary>
    public bool isTooEarly => matchesToUse > 0;

    /// <summary>Whether chests grant the resource without showing it, because the player can't use it yet.</summary>
    public bool gathersSilently => isTooEarly && info.effect != ResourceType.None;

    private FeatureInfo? feature => (subject as ChestInfo)?.feature ?? info.feature;

    /// <summary>
    /// The number of matches until the player can use the resource. Gems and the tokens of quests appear together with a feature, but don't need it.
    /// </summary>
    private int matchesToUse => type switch
    {
        GiftType.Gems when SocialUtils.player.Knows(FeatureId.Shop) => 0,
        GiftType.MetaQuestDailyTokens or GiftType.MetaQuestWeeklyTokens when SocialUtils.player.knowsAchievements => 0,
        _ => SocialUtils.player.GetMatchesLeft(feature),
    };

    /// <summary>The record with the name and the description: the subject if it is the reward itself, otherwise the type of the resource.</summary>
    private IDatabaseItemInfo named => subject != null && info.mark.isEmpty ? subject : info;

    private string subjectTitle => Localization.Get(subject?.GetTitle() ?? (type == GiftType.Booster ? "Resource|AnyCard" : "Resource|AnyHero"));

    public string GetTitle() => Localization.Get(named.GetTitle(), value, subjectTitle);

    /// <summary>The name, followed by what the reward belongs to, such as the hero for souls.</summary>
    public string GetFullTitle() => subject == null || named == subject ? GetTitle() : $"{GetTitle()} ({subjectTitle})";

    /// <summary>
    /// Explains what the resource is for. If the player hasn't unlocked its feature, the text also says how many matches are left until then.
    /// </summary>
    public string GetDescription()
        => matchesToUse is > 0 and var left && feature?.lockedPopupInfo is { } closed && !SocialUtils.player.NeverOpens(feature)
            ? $"{Describe()}\n{Localization.Get(closed.text, left)}" : Describe();

    private string Describe()
        => text ?? (type == GiftType.Soul && subject == null ? Localization.Get("Resource|SoulsForAnyText")
            : named is SkillDescriptionInfo skill && DeckCard.Of(skill) is { } card ? CardText.Describe(card)
            : Localization.Get(named.GetDescription().IsNone() ? info.GetDescription() : named.GetDescription(), subjectTitle));

    /// <summary>The name and description, for the <see cref="Stage.Windows.WindowObject.purpose"/> of a component.</summary>
    public (LocalizationKey name, LocalizationKey use) DescribeWithName() => (NameWithKind(), GetDescription());

    /// <summary>The name, with the type of the reward or what it belongs to if the name alone would be unclear, as for cards or souls.</summary>
    private string NameWithKind()
    {
        if (type == GiftType.Card && subject != null) return Localization.Get("Resource|CardOf", GetTitle());
        return named is not GameResourceInfo && info.defaultValueFormat == OutputValueFormat.Title
            ? $"{Localization.Get(info.GetTitle())}: {GetTitle()}" : GetFullTitle();
    }

    /// <summary>The picture. Heroes appear in the look that the player has chosen for them.</summary>
    public PictureId GetIcon(IconSize size = IconSize.Normal)
        => (subject is HeroInfo hero ? hero.GetLook() : subject)?.GetIconResource(size) is { isEmpty: false } icon ? icon
            : info.GetIconResource(value, size);

    /// <summary>A small icon on the picture, such as the sign for souls on a hero's picture; empty if there is none.</summary>
    public PictureId GetMark()
        => subject is HeroInventoryItemInfo gear ? GearText.GetCardIcon(gear) : subject == null ? default : info.mark;

    /// <summary>Formats the amount. Some formats show the name instead.</summary>
    public string GetCaption(OutputValueFormat format = OutputValueFormat.Default)
        => (format == OutputValueFormat.Default ? info.defaultValueFormat : format) switch
        {
            OutputValueFormat.X => NA.X(value),
            OutputValueFormat.Sign => NA.Sign(value),
            OutputValueFormat.SignPercent => NA.SignPercent(value),
            OutputValueFormat.Days => Localization.Get("Resource|Days", value),
            OutputValueFormat.Title or OutputValueFormat.TitleWithValue => GetTitle(),
            _ => value.ToString(info.valueOutputFormat, Localization.numbers),
        };
}
