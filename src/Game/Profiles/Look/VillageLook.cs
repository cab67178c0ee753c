using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Views;

namespace VL2.Profiles;

/// <summary>
/// Lets the village behind a page belong to whoever the page is about. The people of their leader have built it, in the look that they have chosen.
/// </summary>
public static class VillageLook
{
    /// <summary>Shows the player's own village.</summary>
    public static void SetOwner(this Countryside village) => village.SetOwner(SocialUtils.player.level, HeroesManager.instance.leader);

    /// <summary>Shows the village as the player would have it under a hero.</summary>
    public static void SetOwner(this Countryside village, int level, HeroInfo leader)
        => village.SetOwner(level, leader, new Matching.HeroChoice { clientId = leader.clientId }.Dress());

    /// <summary>Shows the village of somebody else.</summary>
    public static void SetOwner(this Countryside village, int level, HeroInfo leader, Matching.HeroChoice look)
    {
        var people = leader.race!;
        var house = people.GetPicture(people.buildings![0], look).name!;
        village.SetOwner(level, leader.GetLook(look.skinHeroIndex).color, house[..house.LastIndexOf('/')]);
        village.SetSeason(SeasonInfo.current?.land);
    }
}
