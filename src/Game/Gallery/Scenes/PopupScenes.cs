/*
 * Shows the menu of a match in several situations, and single popups with sample content. Menu
 * opens a local match and puts the menu over it, and MenuInCall builds on that. The online
 * variants prepare a setup and give MatchWithoutCountdown a callback, which uses the hud of the
 * gameplay to bring up the menu or the question. The popups need no match and return no node, and
 * where they take a callback, it ignores the answer.
 */
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Accounts;
using VL2.Chat.Scenes;
using VL2.Database.Managers;
using VL2.Gallery.Scenes.Battle;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Profiles;
using VL2.Quests.Scenes;
using VL2.UI.Popups;

namespace VL2.Gallery.Scenes;

/// <summary>The menu of a match, and common popups.</summary>
internal static class PopupScenes
{
    [GalleryScene("screens/menu")]
    public static Node Menu(Pictures pictures)
    {
        var land = MatchScenes.Open(pictures, MapScenes.Find("two-fords"));
        // The match has to be open by now, since the menu takes its gameplay from the
        // GameplayScreen.
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        WindowSystem.Show<PopupMenuScreen>(menu => menu.OnParametersPass(gameplay, PopupMenuScreen.Variant.InLocalMatch, pauseBattle: true));
        return land;
    }

    /// <summary>The menu of a match during a call with a friend.</summary>
    [GalleryScene("screens/menu-call")]
    public static Node MenuInCall(Pictures pictures)
    {
        AccountScenes.SignIn();
        var people = ChatScenes.Meet();
        // The call joins the node of the people, which joins the match below, so the one returned
        // node holds the whole scene.
        people.Add(ChatScenes.BeginCall());
        var land = Menu(pictures);
        land.Add(people);
        return land;
    }

    /// <summary>The menu of an online match that continues in the background, for a player with many quests.</summary>
    [GalleryScene("screens/menu-shared")]
    public static Node SharedMenu(Pictures pictures)
    {
        AccountScenes.SignIn();
        SocialUtils.player.SetQuests(SampleQuests.Describe(giftsTaken: 0, hasMore: true));
        return new MatchWithoutCountdown(pictures, OnlineMatchScenes.Prepare("two-fords", "Wanda"), gameplay => gameplay.hud!.OnBackAction());
    }

    /// <summary>The confirmation before surrendering. It is so early in the match that there are no rewards.</summary>
    [GalleryScene("screens/give-up")]
    public static Node GiveUp(Pictures pictures)
        => new MatchWithoutCountdown(pictures, OnlineMatchScenes.Prepare("two-fords", "Wanda"), gameplay =>
        {
            // Set before the question is asked: a match that has just begun is well below 60
            // seconds.
            SocialUtils.player.minSecondsForReward = 60;
            gameplay.hud!.Ask(gameplay.playerInput!, InputAction.Defeat);
        });

    /// <summary>The menu of a private match between friends, which brings no rewards.</summary>
    [GalleryScene("screens/menu-friends")]
    public static Node FriendsMenu(Pictures pictures)
    {
        var setup = OnlineMatchScenes.Prepare("two-fords", "Wanda");
        // Changed before MatchWithoutCountdown gets the setup, so that the match is a custom one
        // from its start.
        setup.matchingResult.matcher = (int)BattleType.Custom;
        return new MatchWithoutCountdown(pictures, setup, gameplay => gameplay.hud!.OnBackAction());
    }

    [GalleryScene("screens/popup/confirmation")]
    public static void Confirmation()
    {
        // The first item of the menu must have a confirmation popup in the database, as the !
        // below only silences the compiler.
        var restart = DatabaseManager.GetFilteredFirst<PopupMenuSourceInfo>()!.menuItems[0];
        WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(restart.confirmationPopup!, () => { }));
    }

    [GalleryScene("screens/popup/request")]
    public static void Request() => WindowSystem.Show<RequestPopupScreen>(popup => popup.OnParametersPass(
        RequestPopupScreen.Buttons.Button1 | RequestPopupScreen.Buttons.Button2,
        "Gallery|Village", "Gallery|Story", "Gallery|Later", "Gallery|Take", _ => { }));

    [GalleryScene("screens/popup/consent")]
    public static void Consent() => WindowSystem.Show<GDPRScreen>(popup => popup.OnParametersPass(_ => { }));

    [GalleryScene("screens/popup/info")]
    public static void Info()
    {
        // Built by hand and not read from the database like the confirmation above, so its texts
        // and image are changed here.
        var forge = new InfoPopupSourceInfo
        {
            header = "Gallery|Forge", text = "Gallery|ForgeTip", button = "Common|Ok", image = "building/valefolk/forge-2", showCloseButton = true,
        };
        WindowSystem.Show<InfoPopupScreen>(popup => popup.OnParametersPass(forge));
    }

    [GalleryScene("screens/popup/hint")]
    public static void Hint() => WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass("Gallery|NameTooShort"));
}
