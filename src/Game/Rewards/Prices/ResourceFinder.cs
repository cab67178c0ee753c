using VL2.Profiles;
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

    protected abstract IEnumerable<ResourceSource> Find(PricePart[] missing);
}
