using KX.Content;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A reward in a list, for example after a match.</summary>
/// <param name="amount">The amount; 0 for things that are shown without one, such as a new card.</param>
public sealed record Gain(PictureId picture, int amount, Func<string> title)
{
    /// <summary>Whether the reward is rare enough to be celebrated.</summary>
    public bool isRare { get; init; }

    /// <summary>A small icon on the picture, such as the sign for souls on a hero's picture; empty if there is none.</summary>
    public PictureId mark { get; init; }

    public GainLesson? lesson { get; init; }

    /// <summary>The name and the use of the reward, which are shown as a tip; null if there is no tip.</summary>
    public Func<(LocalizationKey name, LocalizationKey use)>? purpose { get; init; }

    /// <summary>Lists the contents of drops, without points for events and the season, and without resources that the player can't use yet.</summary>
    public static IEnumerable<Gain> Of(params DropItemResponseTO[] drops)
        => DropEntry.Of(drops).Where(entry => entry.kind != GiftType.ChallengePoint && !entry.resource.gathersSilently)
            .Select(entry => entry is { kind: GiftType.Card, isNew: true } ? Of(entry.resource) with { amount = 0 } : Of(entry.resource));

    /// <summary>Lists the contents of drops without lessons. All cards share one entry, and so do all souls.</summary>
    public static IEnumerable<Gain> Sum(params DropItemResponseTO[] drops)
        => DropEntry.Of(drops).GroupBy(entry => entry.kind is GiftType.Card or GiftType.Soul ? (entry.kind, 0) : (entry.kind, entry.id))
            .Select(group => group.ToArray() is [var only] ? only.resource
                : GameResourcesManager.Get(CraftManager.MakeCargo(group.Key.kind, 0, group.Sum(entry => entry.count))))
            .Select(resource => Of(resource) with { isRare = resource.type == GiftType.Trophy, lesson = null });

    /// <summary>Lists amounts of currencies, without those that the player can't use yet.</summary>
    public static IEnumerable<Gain> Of(CurrencyTO[] money)
        => money.Where(part => part.count != 0).Select(GameResourcesManager.Get).Where(resource => !resource.gathersSilently).Select(Of);

    private static Gain Of(GameResource resource) => new(resource.GetIcon(), resource.value, resource.GetTitle)
    {
        mark = resource.GetMark(),
        purpose = resource.DescribeWithName,
        lesson = resource.info.effect == ResourceType.Gold ? null : GainLesson.Of(resource), // there is room for one lesson, and gold needs it least
    };
}

/// <summary>Explains the use of a reward, once.</summary>
/// <param name="name">Identifies the lesson, so that the profile can store that it was shown.</param>
public sealed record GainLesson(string name, PictureId picture, LocalizationKey text)
{
    private string key => $"Gain.Known.{name}";

    /// <summary>The lesson for a reward; null if there is none, or if the resource is still hidden from the player.</summary>
    public static GainLesson? Of(GameResource resource)
    {
        var info = resource.info;
        if (info.lesson.IsNone() || resource.gathersSilently) return null;
        return new(info.effect == ResourceType.None ? $"{info.type}" : $"{info.effect}", info.GetIconResource(IconSize.Normal), info.lesson);
    }

    public bool isNew => SocialUtils.player.binDataRaw.Get(key) == 0;

    public void Remember() => SocialUtils.player.binDataRaw.Set(key, 1);
}
