using KX.Content;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>One thing that the player has won.</summary>
/// <param name="amount">The amount; 0 for a thing of which there is only one.</param>
public sealed record Gain(PictureId picture, int amount, Func<string> title)
{
    /// <summary>Whether it comes seldom enough to be celebrated.</summary>
    public bool isRare { get; init; }

    /// <summary>Lies on the picture, if that shows only whose the thing is.</summary>
    public PictureId mark { get; init; }

    public GainLesson? lesson { get; init; }

    /// <inheritdoc cref="Stage.Windows.WindowObject.purpose"/>
    public Func<(LocalizationKey name, LocalizationKey use)>? purpose { get; init; }

    /// <summary>Lists what drops have brought, without points for events and passes: only these themselves show what points are good for.</summary>
    public static IEnumerable<Gain> Of(params DropItemResponseTO[] drops)
        => DropEntry.Of(drops).Where(entry => entry.kind != GiftType.ChallengePoint)
            .Select(entry => entry is { kind: GiftType.Card, isNew: true } ? Of(entry.resource) with { amount = 0 } : Of(entry.resource));

    /// <summary>
    /// Lists much at once: all cards together, and all souls. Nothing is explained, since whoever has earned so much knows what it is good for.
    /// </summary>
    public static IEnumerable<Gain> Sum(params DropItemResponseTO[] drops)
        => DropEntry.Of(drops).GroupBy(entry => entry.kind is GiftType.Card or GiftType.Soul ? (entry.kind, 0) : (entry.kind, entry.id))
            .Select(group => group.ToArray() is [var only] ? only.resource
                : GameResourcesManager.Get(CraftManager.MakeCargo(group.Key.kind, 0, group.Sum(entry => entry.count))))
            .Select(resource => Of(resource) with { isRare = resource.type == GiftType.Trophy, lesson = null });

    public static IEnumerable<Gain> Of(CurrencyTO[] money) => money.Where(part => part.count != 0).Select(part => Of(GameResourcesManager.Get(part)));

    private static Gain Of(GameResource resource) => new(resource.GetIcon(), resource.value, resource.GetTitle)
    {
        mark = resource.GetMark(),
        purpose = resource.Tell,
        lesson = resource.info.effect == ResourceType.Gold ? null : GainLesson.Of(resource), // there is one line, and others need it more
    };
}

/// <summary>Says once what something is good for that can be won.</summary>
/// <param name="name">The name under which the profile remembers that it was said.</param>
public sealed record GainLesson(string name, PictureId picture, LocalizationKey text)
{
    private string key => $"Gain.Known.{name}";

    /// <summary>What there is to say of a reward; null for what explains itself, or can't be used yet.</summary>
    public static GainLesson? Of(GameResource resource)
    {
        var info = resource.info;
        if (info.lesson.IsNone() || resource.gathersSilently) return null;
        return new(info.effect == ResourceType.None ? $"{info.type}" : $"{info.effect}", info.GetIconResource(IconSize.Normal), info.lesson);
    }

    public bool isNew => SocialUtils.player.binDataRaw.Get(key) == 0;

    public void Remember() => SocialUtils.player.binDataRaw.Set(key, 1);
}
