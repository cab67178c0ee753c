using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Trophies.Scenes;

/// <summary>The trophies and showcase of a player.</summary>
internal static class TrophyScenes
{
    private const int Sunflower = 16;

    [GalleryScene("screens/trophies")]
    public static void Open()
    {
        SignIn(1, 3, 5, 8, 10, 13, 15, 16);
        ThingsScreen.Open(SocialUtils.player);
    }

    /// <summary>A selected trophy, which can be put into any place of the showcase.</summary>
    [GalleryScene("screens/trophies/picked")]
    public static void Pick()
    {
        Open();
        WindowSystem.Find<ThingsScreen>()!.FindAllInChildren<ThingItemComponent>().ElementAt(4).OnClick();
    }

    [GalleryScene("screens/trophies/all")]
    public static void OpenAll()
    {
        SignIn([.. Enumerable.Range(1, 20)]);
        ThingsScreen.Open(SocialUtils.player);
    }

    /// <summary>A trophy for a season, with the player's best result.</summary>
    [GalleryScene("screens/trophies/season")]
    public static void PickFromSeason()
    {
        Open();
        WindowSystem.Find<ThingsScreen>()!.FindAllInChildren<ThingItemComponent>().ElementAt(Sunflower - 1).OnClick();
    }

    /// <summary>All trophies for a player who has won none.</summary>
    [GalleryScene("screens/trophies/none")]
    public static void OpenNone()
    {
        SignIn();
        ThingsScreen.Open(SocialUtils.player);
    }

    [GalleryScene("screens/trophies/new")]
    public static Node Win(Pictures pictures)
    {
        var land = MenuScenes.OpenMain(pictures);
        WindowSystem.Show<NewThingPopupScreen>(screen => screen.OnParametersPass(ProfileThings.all[2], ProfileThings.all[4]));
        return land;
    }

    /// <summary>Gives the player trophies, the first of which are in the showcase.</summary>
    private static void SignIn(params int[] things)
    {
        AccountScenes.SignIn();
        SocialUtils.player.SetInfo(new()
        {
            updateMask = (long)ProfileRequestMask.Things,
            things = new()
            {
                things = [.. things.Select(thing => new ThingTO
                {
                    id = thing,
                    icon = thing,
                    ms = 1_780_000_000_000,
                    data = thing == Sunflower ? JSON.Serialize(new ThingSeasonTO { p = 12, li = 1, r = 264 }) : null,
                })],
                slots = [.. Enumerable.Range(0, 3)
                    .Select(slot => new ThingSlotTO { slotId = slot, objId = slot < 2 ? things.ElementAtOrDefault(slot) : 0 })],
            },
        });
    }
}
