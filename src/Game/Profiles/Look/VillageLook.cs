using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Views;

namespace VL2.Profiles;

/// <summary>Sets how a village looks. Its size depends on a player's level, and its buildings and colours depend on a hero.</summary>
public static class VillageLook
{
    /// <summary>How many maps of campaigns the player has to win so that their village grows as with another level.</summary>
    private const int MapsToGrow = 2;

    /// <summary>Shows the player's own village, which also grows with the maps that they have won.</summary>
    public static void SetOwner(this PlayerVillage village)
        => village.SetOwner(SocialUtils.player.level + SocialUtils.player.binData.campaign.wonMaps / MapsToGrow, HeroesManager.instance.leader);

    /// <summary>Shows a village with the buildings and colours of a hero, in the skins that the player has chosen.</summary>
    public static void SetOwner(this PlayerVillage village, int level, HeroInfo leader)
        => village.SetOwner(level, leader, new Matching.HeroChoice { clientId = leader.clientId }.AddPlayerSkins());

    /// <summary>Shows a village with the buildings and colours of a hero, in the given skins.</summary>
    public static void SetOwner(this PlayerVillage village, int level, HeroInfo leader, Matching.HeroChoice look)
    {
        var race = leader.race!;
        var house = race.GetPicture(race.buildings![0], look).name!;
        village.SetOwner(level, leader.GetLook(look.skinHeroIndex).color, house[..house.LastIndexOf('/')]);
        village.SetSeason(SeasonInfo.current?.land);
    }
}
