using KX.Content;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Finds sources of missing resources in one area of the game. All subclasses are found by reflection.</summary>
/// <param name="feature">The feature that must be unlocked before this finder is used; null if none is needed.</param>
internal abstract class ResourceFinder(FeatureId? feature = null)
{
    private static readonly ResourceFinder[] all = [.. typeof(ResourceFinder).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(ResourceFinder))).Select(type => (ResourceFinder)Activator.CreateInstance(type)!)];

    private static IEnumerable<ResourceFinder> open => all.Where(finder => finder.isOpen);

    private bool isOpen => feature is not { } part || SocialUtils.player.features.IsOpen(part);

    /// <summary>Finds sources of the resources that are missing for a price, the easiest first.</summary>
    /// <param name="wanted">The price that the player wants to pay.</param>
    /// <param name="goods">The goods that the player wants to buy; null if the price is for something else.</param>
    public static ResourceSource[] FindAll(CostTO[] wanted, CargoTO[]? goods)
    {
        var missing = SocialUtils.player.GetMissing(wanted);
        var isForTree = Array.TrueForAll(missing, part => part.type == GiftType.HeroSkillPoints);
        var ways = from source in open.SelectMany(finder => finder.Find(missing))
                   where (!isForTree || source.way == ResourceSource.Way.Growth) && LeavesEnough(source) && !LeadsInCircle(source)
                   orderby source.way, source.hasPrice ? 0 : -source.amount.min // the largest free amounts first, to save presses
                   select source;
        return [.. ways.DistinctBy(GetLook)];

        // excludes sources whose own price would add to what is missing
        bool LeavesEnough(ResourceSource source)
            => !source.hasPrice || SocialUtils.player.GetMissing([.. wanted, .. source.price]).SequenceEqual(missing);

        // gifts that look the same are listed one at a time, because duplicates would look like a mistake
        static object GetLook(ResourceSource source)
            => source.way == ResourceSource.Way.Gift ? (source.icon, source.text, source.amount) : source;

        // excludes sources that cost the wanted goods: a player who buys gems with gold must not be offered gold for gems
        bool LeadsInCircle(ResourceSource source) => goods is [_, ..] && Array.TrueForAll(goods, thing => IsIn(thing, source.price));
    }

    /// <summary>Finds sources of a skin, the easiest first.</summary>
    public static ResourceSource[] FindAll(ProfileSkin skin) => [.. open.SelectMany(finder => finder.Find(skin)).OrderBy(source => source.way)];

    /// <summary>Finds missing resources among rewards that the player only has to take. Returns one source for each resource that it finds.</summary>
    protected static IEnumerable<ResourceSource> FindAmong(IEnumerable<CargoTO> rewards, PricePart[] missing, LocalizationKey text,
        Action<CostButtonComponent> take)
        => from found in Find(rewards, missing)
           select new ResourceSource(ResourceSource.Way.Reward, found.icon, text, "Finder|Take", take) { amount = found.amount };

    /// <summary>Finds the missing resources that these rewards contain or may contain.</summary>
    protected static IEnumerable<(PictureId icon, AmountRange amount)> Find(IEnumerable<CargoTO> things, PricePart[] missing)
        => from part in missing
           let amount = AmountRange.Of(things, part)
           where amount.max > 0
           let isOfAnybody = part.type == GiftType.Soul && amount.min == 0 // the hero is chosen at random
           select (GameResourcesManager.Get(isOfAnybody ? 0 : part.customId, part.type, amount.max).GetIcon(), amount);

    /// <summary>The rewards that may contain missing resources. Equal rewards are summed up.</summary>
    protected static CargoTO[] Choose(IEnumerable<CargoTO?> things, PricePart[] missing)
        => CraftManager.SumCargo(things.OfType<CargoTO>().Where(thing => Array.Exists(missing, part => AmountRange.Of([thing], part).max > 0)));

    /// <summary>Whether only the forge uses the resource.</summary>
    protected static bool IsForSmith(PricePart part) => part.type is GiftType.ArtifactShard or GiftType.Glyph;

    /// <summary>Whether the resource belongs to an event.</summary>
    protected static bool IsOfEvent(PricePart part) => part.type is GiftType.ChallengePoint or GiftType.ChallengeToken;

    protected abstract IEnumerable<ResourceSource> Find(PricePart[] missing);

    /// <summary>Whether the thing is a currency that occurs in the price.</summary>
    private static bool IsIn(CargoTO thing, CostTO[] price)
        => thing.type == (int)GiftType.Currency && Array.Exists(price, part => part.currency.clientId == thing.currency.clientId);

    /// <summary>Finds sources of a skin. Only areas that can grant skins override this.</summary>
    protected virtual IEnumerable<ResourceSource> Find(ProfileSkin skin) => [];
}
