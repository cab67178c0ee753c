using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using static VL2.Gameplay.GenericMoraleChangeSource;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Information about the players of a match.</summary>
internal static class PlayersScenes
{
    /// <summary>Four players: one has the largest army, one has frozen morale, one has full morale, and one has surrendered.</summary>
    [GalleryScene("battle/players")]
    public static Node Open(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare("tower-isles"), gameplay =>
        {
            var players = gameplay.battle.players.players;
            gameplay.battle.gameplay.points[0].garrison.value = 90;
            players[0].morale.SetMoraleLevel(2.6f, Generic);
            players[1].morale.SetMoraleLevel(3, Generic);
            (players[1].morale.moraleStatus, players[2].morale.moraleStatus) = (MoraleStatus.Frozen, MoraleStatus.Full);
            players[2].morale.SetMoraleLevel(5, Generic);
            players[3].Surrender();
        });

    /// <summary>All four players show an emotion at the same time.</summary>
    [GalleryScene("battle/emotions")]
    public static Node OpenEmotions(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare("tower-isles"), gameplay =>
        {
            foreach (var player in gameplay.battle.players.players) player.SendEmotion(player.index);
        });

    /// <summary>The menu to choose an emotion.</summary>
    [GalleryScene("battle/emotions/choice")]
    public static Node OpenChoice(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay => gameplay.hud!.Get<HeroInfoComponent>()!.OnClick());

    /// <summary>The tooltip of the player in the players bar.</summary>
    [GalleryScene("battle/player-tip")]
    public static Node OpenTip(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay =>
        {
            gameplay.actor!.morale.SetMoraleLevel(2.5f, Generic);
            gameplay.hud!.Get<PlayersBarComponent>()!.parts[0].OnPointerEntered(default);
        });

    /// <summary>A match in which players spend morale on bonuses.</summary>
    [GalleryScene("battle/manual-morale")]
    public static Node OpenManualMorale(Pictures pictures)
    {
        var setup = MatchScenes.Prepare();
        return new MatchWithoutCountdown(pictures, setup with { startParameters = setup.startParameters with { manualMorale = true } }, gameplay =>
        {
            gameplay.actor!.morale.AddMoralePoints(30, Generic, resetCooldown: false);
            foreach (var type in new[] { ManualMoraleParameterType.Attack, ManualMoraleParameterType.Attack, ManualMoraleParameterType.Defense })
                gameplay.actor!.UpgradeManualMorale(type);
        });
    }

    /// <summary>Stars that show where morale has changed.</summary>
    [GalleryScene("battle/morale")]
    public static Node OpenMorale(Pictures pictures)
    {
        var scene = new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay =>
        {
            var (points, players) = (gameplay.battle.gameplay.points, gameplay.battle.players.players);
            players[0].morale.SetMoraleLevel(2, points[5]);
            players[1].morale.SetMoraleLevel(3, points[11]);
            Coroutines.RunWaitSeconds(() => players[1].morale.SetMoraleLevel(1, points[6]), 0.4f, gameplay);
        });
        scene.Add(new TemporarySetting(settings => ref settings.drawTipsMorale));
        return scene;
    }

    /// <summary>Messages above the player's buildings: captured forges, and the start of an upgrade.</summary>
    [GalleryScene("battle/tips")]
    public static Node OpenTips(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay =>
        {
            var points = gameplay.battle.gameplay.points;
            foreach (var point in new[] { 5, 11 }) points[point].SetOwner(gameplay.actor!);
            points[0].garrison.value = 40;
            gameplay.actor!.UpgradeBuildings([points[0]], Database.Input.Action.UpgradeToNextLevel);
        });
}
