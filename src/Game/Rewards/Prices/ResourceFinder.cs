using KX.Content;
using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>Knows where a subject has what players lack. Each has a class of its own, which is found by this base.</summary>
internal abstract class ResourceFinder
{
    private static readonly ResourceFinder[] all = [.. typeof(ResourceFinder).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(ResourceFinder))).Select(type => (ResourceFinder)Activator.CreateInstance(type)!)];

    /// <summary>The easiest ways first. Points for a hero's tree come only with that hero's levels.</summary>
    public static ResourceSource[] FindAll(PricePart[] missing)
    {
        var isForTree = Array.TrueForAll(missing, part => part.type == Type.HeroSkillPoints);
        return [.. all.SelectMany(finder => finder.Find(missing)).Where(source => !isForTree || source.way == ResourceSource.Way.Growth).OrderBy(source => source.way)];
    }

    /// <summary>What is missing and lies among rewards that the player has only to take: each thing as one way.</summary>
    protected static IEnumerable<ResourceSource> FindAmong(IEnumerable<CargoTO> rewards, PricePart[] missing, LocalizationKey text, Action<WindowComponent> take)
    {
        var sums = CraftManager.SumCargo(rewards);
        foreach (var part in missing)
            if (Array.Find(sums, sum => Brings(sum, part)) is { } found)
                yield return new(ResourceSource.Way.Reward, GameResourcesManager.Get(found).GetIcon(), text, "Finder|Take", take) { count = CraftManager.GetGiftValue(found) };
    }

    private static bool Brings(CargoTO reward, PricePart part)
        => reward.IsTypeEquals(CraftManager.MakeCargo(part.type, part.customId, 1)) && (part.customId == 0 || CraftManager.GetGiftId(reward) == part.customId);

    protected abstract IEnumerable<ResourceSource> Find(PricePart[] missing);
}
