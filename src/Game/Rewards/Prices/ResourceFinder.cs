using KX.Content;
using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Knows where a subject has what players lack. Each has a class of its own, which is found by this base.</summary>
/// <param name="feature">The part of the game with which its ways open; null if some are there from the beginning.</param>
internal abstract class ResourceFinder(FeatureId? feature = null)
{
    private static readonly ResourceFinder[] all = [.. typeof(ResourceFinder).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(ResourceFinder))).Select(type => (ResourceFinder)Activator.CreateInstance(type)!)];

    private static IEnumerable<ResourceFinder> open => all.Where(finder => finder.isOpen);

    private bool isOpen => feature is not { } part || FeaturesManager.IsAvailable(part);

    /// <summary>Finds ways to what is missing for a price, the easiest first. Points for a hero's tree come only with that hero's levels.</summary>
    /// <param name="wanted">The price that the player wants to pay.</param>
    /// <param name="goods">What they want to buy for it; null for what isn't sold.</param>
    public static ResourceSource[] FindAll(CostTO[] wanted, CargoTO[]? goods)
    {
        var missing = SocialUtils.player.GetMissing(wanted);
        var isForTree = Array.TrueForAll(missing, part => part.type == GiftType.HeroSkillPoints);
        var ways = from source in open.SelectMany(finder => finder.Find(missing))
                   where (!isForTree || source.way == ResourceSource.Way.Growth) && LeavesEnough(source) && !LeadsInCircle(source)
                   orderby source.way, source.hasPrice ? 0 : -source.amount.min // what brings more saves presses
                   select source;
        return [.. ways.DistinctBy(GetLook)];

        // whoever pays for it lacks nothing else afterwards
        bool LeavesEnough(ResourceSource source)
            => !source.hasPrice || SocialUtils.player.GetMissing([.. wanted, .. source.price]).SequenceEqual(missing);

        // presents that look the same come one after the other, or they would read like a mistake
        static object GetLook(ResourceSource source)
            => source.way == ResourceSource.Way.Gift ? (source.icon, source.text, source.amount) : source;

        // nobody gives gems for the gold that would only buy them gems
        bool LeadsInCircle(ResourceSource source) => goods is [_, ..] && Array.TrueForAll(goods, thing => IsIn(thing, source.price));
    }

    /// <summary>Finds ways to a look that the player lacks, the easiest first.</summary>
    public static ResourceSource[] FindAll(ProfileSkin skin) => [.. open.SelectMany(finder => finder.Find(skin)).OrderBy(source => source.way)];

    /// <summary>Finds what is missing among rewards that the player has only to take: each thing is one way.</summary>
    protected static IEnumerable<ResourceSource> FindAmong(IEnumerable<CargoTO> rewards, PricePart[] missing, LocalizationKey text,
        Action<CostButtonComponent> take)
        => from found in Find(rewards, missing)
           select new ResourceSource(ResourceSource.Way.Reward, found.icon, text, "Finder|Take", take) { amount = found.amount };

    /// <summary>Finds what is missing and can be among these things.</summary>
    protected static IEnumerable<(PictureId icon, AmountRange amount)> Find(IEnumerable<CargoTO> things, PricePart[] missing)
        => from part in missing
           let amount = AmountRange.Of(things, part)
           where amount.max > 0
           let isOfAnybody = part.type == GiftType.Soul && amount.min == 0 // chance says of whom they are
           select (GameResourcesManager.Get(isOfAnybody ? 0 : part.customId, part.type, amount.max).GetIcon(), amount);

    /// <summary>The things in which there can be something of what is missing, each kind once.</summary>
    protected static CargoTO[] Choose(IEnumerable<CargoTO?> things, PricePart[] missing)
        => CraftManager.SumCargo(things.OfType<CargoTO>().Where(thing => Array.Exists(missing, part => AmountRange.Of([thing], part).max > 0)));

    /// <summary>Whether only the smith takes it. Only chests and artifacts have such things in them, and nobody is paid with them.</summary>
    protected static bool IsForSmith(PricePart part) => part.type is GiftType.ArtifactShard or GiftType.Glyph;

    /// <summary>Whether it belongs to an event, which says itself what brings its tokens and its points.</summary>
    protected static bool IsOfEvent(PricePart part) => part.type is GiftType.ChallengePoint or GiftType.ChallengeToken;

    protected abstract IEnumerable<ResourceSource> Find(PricePart[] missing);

    /// <summary>Whether the thing is a currency in which that price is paid.</summary>
    private static bool IsIn(CargoTO thing, CostTO[] price)
        => thing.type == (int)GiftType.Currency && Array.Exists(price, part => part.currency.clientId == thing.currency.clientId);

    /// <summary>Finds ways to a look. Only subjects that can bring looks answer.</summary>
    protected virtual IEnumerable<ResourceSource> Find(ProfileSkin skin) => [];
}
