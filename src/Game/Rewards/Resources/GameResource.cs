using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A reward or a price as players see it: its name, its picture, and how much of it there is.</summary>
/// <param name="subject">The hero, card or chest that the thing is or belongs to, if it is a certain one.</param>
public sealed record GameResource(GameResourceInfo info, int value, IDatabaseItemInfo? subject = null)
{
    public GiftType type => info.type;

    /// <summary>The look that it is; null for other things, and for a look that chance will choose.</summary>
    public ProfileSkin? look { get; init; }

    /// <summary>What the server says about just this reward; null for most.</summary>
    public string? text { get; init; }

    /// <summary>Whether it is a single one of things that are counted.</summary>
    public bool isOne => value == 1 && info.defaultValueFormat == OutputValueFormat.X;

    /// <summary>Whether it belongs to a part of the game that opens only later.</summary>
    public bool isTooEarly => matchesToUse > 0;

    /// <summary>Whether nobody speaks of it until then. Gems are seen from the beginning, and so is whatever is no mere number.</summary>
    public bool gathersSilently => isTooEarly && info.effect is not (ResourceType.None or ResourceType.Gems);

    private FeatureInfo? feature => (subject as ChestInfo)?.feature ?? info.feature;

    private int matchesToUse => SocialUtils.player.features.GetMatchesLeft(feature);

    /// <summary>The record that names and describes the thing.</summary>
    private IDatabaseItemInfo named => subject != null && info.mark.isEmpty ? subject : info;

    private string subjectTitle => Localization.Get(subject?.GetTitle() ?? (type == GiftType.Booster ? "Resource|AnyCard" : "Resource|AnyHero"));

    public string GetTitle() => Localization.Get(named.GetTitle(), value, subjectTitle);

    /// <summary>The name of the thing, and whose it is.</summary>
    public string GetFullTitle() => subject == null || named == subject ? GetTitle() : $"{GetTitle()} ({subjectTitle})";

    /// <summary>Says what the thing is good for, and from when on, if the player can't use it yet.</summary>
    public string GetDescription()
        => matchesToUse is > 0 and var left && feature?.lockedPopupInfo is { } closed
            ? $"{Describe()}\n{Localization.Get(closed.text, left)}" : Describe();

    private string Describe()
        => text ?? (type == GiftType.Soul && subject == null ? Localization.Get("Resource|SoulsForAnyText")
            : named is SkillDescriptionInfo skill && DeckCard.Of(skill) is { } card ? CardUse.Describe(card)
            : Localization.Get(named.GetDescription().IsNone() ? info.GetDescription() : named.GetDescription(), subjectTitle));

    /// <summary>Tells both, as the <see cref="Stage.Windows.WindowObject.purpose"/> of what shows the thing.</summary>
    public (LocalizationKey name, LocalizationKey use) Tell() => (NameWithKind(), GetDescription());

    /// <summary>Says also what kind of thing it is, or whose, where the name alone doesn't, as that of a card or of souls.</summary>
    private string NameWithKind()
    {
        if (type == GiftType.Card && subject != null) return Localization.Get("Resource|CardOf", GetTitle());
        return named is not GameResourceInfo && info.defaultValueFormat == OutputValueFormat.Title
            ? $"{Localization.Get(info.GetTitle())}: {GetTitle()}" : GetFullTitle();
    }

    /// <summary>The picture of the thing. Heroes look as the player has dressed them, even where they stand for what is theirs.</summary>
    public PictureId GetIcon(IconSize size = IconSize.Normal)
        => (subject is HeroInfo hero ? hero.GetLook() : subject)?.GetIconResource(size) is { isEmpty: false } icon ? icon
            : info.GetIconResource(value, size);

    /// <summary>A sign that lies on the picture, if that shows only whose the thing is, or not for which card.</summary>
    public PictureId GetMark()
        => subject is HeroInventoryItemInfo gear ? GearText.GetCardIcon(gear) : subject == null ? default : info.mark;

    /// <summary>Writes how much there is of the thing.</summary>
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
