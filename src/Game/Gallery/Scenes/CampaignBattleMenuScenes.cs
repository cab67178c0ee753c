/*
 * Opens a campaign battle and brings up one of its menus through the HUD. Both scenes share Open,
 * which signs in, prepares a battle from the first campaign group with the leading hero, and
 * passes the scene's own action to the match as a callback.
 */
using Stage.Drawing;
using Stage.Scene;
using VL2.Campaign;
using VL2.Gallery.Scenes.Battle;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Gallery.Scenes;

/// <summary>The menu of a campaign battle.</summary>
internal static class CampaignBattleMenuScenes
{
    [GalleryScene("screens/menu-campaign")]
    public static Node OpenMenu(Pictures pictures) => Open(pictures, gameplay => gameplay.hud!.OnBackAction());

    /// <summary>The confirmation of a restart, with the option to ask friends for help.</summary>
    [GalleryScene("screens/restart-campaign")]
    public static Node AskForRestart(Pictures pictures)
        => Open(pictures, gameplay => gameplay.hud!.Ask(gameplay.playerInput!, InputAction.FastRestart));

    /// <summary>
    /// The arrange callback uses the HUD, which exists only once there is a running gameplay
    /// component.
    /// </summary>
    private static MatchWithoutCountdown Open(Pictures pictures, Action<GameplayComponent> arrange)
    {
        AdvancedPlayer.SignIn();
        var battle = new CampaignBattle(CampaignManager.GetCampaignMapInfoGroups().First(), 4, AIComplexity.Normal);
        return new MatchWithoutCountdown(pictures, battle.Prepare(HeroesManager.instance.leader), arrange);
    }
}
