using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Events.Scenes;
using VL2.Matches;
using VL2.People.Scenes;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace VL2.Gallery.Scenes;

/// <summary>The choice of a match type, for different players.</summary>
internal static class BattleModeScenes
{
    private static readonly FeatureId[] needed = [FeatureId.KingOfTheHill, FeatureId.Domination, FeatureId.FourPlayers, FeatureId.Events];

    [GalleryScene("screens/modes")]
    public static void OpenAll() => Open([1, 2, 3, 4, 5, 6, 7]);

    /// <summary>Most match types are new to the player, and one is locked.</summary>
    [GalleryScene("screens/modes/first-look")]
    public static void OpenForTheFirstTime() => Open([1, 2, 3, 4, 5, 6, 7], seen: 1, FeatureId.KingOfTheHill);

    [GalleryScene("screens/modes-one")]
    public static void OpenOne() => Open([1]);

    /// <summary>The match types during two events with their own battles.</summary>
    [GalleryScene("screens/modes-event")]
    public static void OpenWithEvents()
    {
        OpenAll();
        EventScenes.DescribeBattles(SocialUtils.player);
    }

    /// <summary>Some match types are locked until the player has played more matches.</summary>
    [GalleryScene("screens/modes-locked")]
    public static void OpenLocked() => Open([1, 2, 3, 4, 5, 6, 7], closed: needed);

    /// <summary>The choice of a partner for team matches.</summary>
    [GalleryScene("screens/modes/teams")]
    public static Node ChoosePartner(Pictures pictures)
    {
        AccountScenes.SignIn();
        WindowSystem.Show<Match2x2PopupScreen>(screen => screen.OnParametersPass(pictures));
        return new SceneBackground();
    }

    [GalleryScene("screens/modes/teams/friends")]
    public static Node ChooseFriend(Pictures pictures)
    {
        var land = ChoosePartner(pictures);
        land.Add(FriendScenes.Meet());
        WindowSystem.Find<Match2x2PopupScreen>()!.ShowFriends();
        return land;
    }

    private static void Open(int[] modes, params FeatureId[] closed) => Open(modes, seen: modes.Length, closed);

    /// <param name="seen">The number of match types that aren't new to the player, counted from the first one.</param>
    private static void Open(int[] modes, int seen, params FeatureId[] closed)
    {
        AccountScenes.SignIn();
        SocialUtils.GetActive().SetLocalProfile(new()
        {
            userId = 1,
            updateMask = (long)(ProfileRequestMask.Regimes | ProfileRequestMask.Ads | ProfileRequestMask.Heroes),
            heroes = [new() { clientId = 1, level = 9, ratingForVictory = 12, ratingForDefeat = -12 }],
            features = needed.Except(closed).Aggregate(0L, (open, feature) => open | 1L << (int)feature),
            closedFeatures = [.. closed.Select((feature, i) => new LockedFeatureTO { clientId = (int)feature, matchesLeft = 2 * (i + 1) })],
            availablePlacement = [.. modes.Skip(seen).Select(mode => new PlacementDataTO
            {
                name = $"{GiftOccasions.Mode}{mode}", countRemaining = 1,
                cargoes = [GiftKinds.Make(GiftType.ChallengePoint, ChallengesTO.BattlePass, 5)],
            })],
            regimes = new RegimesTO { group2 = Array.ConvertAll(modes, Describe), group3 = [], group4 = [new() { clientId = 15, isActive = true }] },
        });
        WindowSystem.Show<SelectBattleRegimeScreen>(screen => screen.OnParametersPass(new(clientId: 1), _ => { }));
    }

    private static BattleModeItemTO Describe(int mode)
        => new() { clientId = mode, isActive = true, dailyMode = mode == 2, seconds = mode == 2 ? 15 * 60 * 60 : 0 };
}
