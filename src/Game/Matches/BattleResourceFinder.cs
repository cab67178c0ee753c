using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using static VL2.Rewards.ResourceSource;

namespace VL2.Matches;

/// <summary>Suggests battles as a source of resources that the player lacks.</summary>
internal sealed class BattleResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        if (Array.TrueForAll(missing, part => IsOfEvent(part) || IsForSmith(part))) yield break;
        if (missing is [{ type: GiftType.Soul } souls])
        {
            if (HeroesManager.GetInfo(souls.customId) is { } hero && HeroesManager.HasJoined(hero)) yield return Lead(hero);
            yield break;
        }
        var isForLevels = SocialUtils.player.knowsLevel && Array.TrueForAll(missing, part => part.type is GiftType.Gems or GiftType.Runes);
        yield return new(Way.Battle, "icon/sword", isForLevels ? "Finder|Levels" : "Finder|Battles", "Finder|Play",
            _ => HomeScreen.current?.Open(HomeScreen.Play));
    }

    /// <summary>Suggests battles led by this hero, because battles bring souls for the leading hero.</summary>
    private static ResourceSource Lead(HeroInfo hero) => new(Way.Battle, "icon/sword", "Finder|HeroBattles", "Finder|Play", _ =>
    {
        HeroesManager.instance.chosen = hero;
        HomeScreen.current?.Open(HomeScreen.Play);
    });
}
