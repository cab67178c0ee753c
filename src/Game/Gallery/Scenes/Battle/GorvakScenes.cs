using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Matches with the giant, mostly in his hall.</summary>
internal static class GorvakScenes
{
    /// <summary>The start of a match in the giant's hall, far away from him.</summary>
    [GalleryScene("battle/wide-land")]
    public static Node OpenWideLand(Pictures pictures) => new MatchWithoutCountdown(pictures, MatchScenes.Prepare("north/gorvaks-hall"), _ => { });

    /// <summary>The giant casts a spell.</summary>
    [GalleryScene("battle/gorvak")]
    public static Node OpenSpell(Pictures pictures) => Open(pictures, _ => { });

    /// <summary>The giant throws a pot onto a building of the player.</summary>
    [GalleryScene("battle/gorvak-throws")]
    public static Node OpenThrow(Pictures pictures) => Open(pictures, "valley/giants-step", "gorvak/cauldron");

    [GalleryScene("battle/gorvak-dumplings")]
    public static Node OpenDumplings(Pictures pictures) => Open(pictures, "valley/giants-step", "gorvak/dumplings");

    /// <summary>The giant sings a lullaby, which puts the player's buildings to sleep.</summary>
    [GalleryScene("battle/gorvak-lullaby")]
    public static Node OpenLullaby(Pictures pictures) => Open(pictures, "north/gorvaks-hall", "gorvak/lullaby");

    /// <summary>The giant summons skeletons, which attack a building of the player.</summary>
    [GalleryScene("battle/gorvak-guests")]
    public static Node OpenGuests(Pictures pictures) => Open(pictures, "north/gorvaks-hall", "gorvak/bones");

    /// <param name="skill">The name of the giant's only skill in this match.</param>
    private static MatchWithoutCountdown Open(Pictures pictures, string map, string skill)
    {
        var setup = MatchScenes.Prepare(map);
        var gorvak = setup.map.environment.gorvak!;
        var action = gorvak.actionHolders.SelectMany(phase => phase.actions).OfType<GorvakSkillAction>()
            .First(action => action.skillDataResource.name == skill);
        action.minimumDominationPointsCount = 0;
        gorvak.actionHolders = [new() { actions = [action] }];
        return new MatchWithoutCountdown(pictures, setup, _ => { });
    }

    /// <summary>The giant's platform breaks.</summary>
    [GalleryScene("battle/gorvak-staggers")]
    public static Node OpenBreak(Pictures pictures)
        => Open(pictures, gorvak => (gorvak.values.maxPlayerDominationPointsCount, gorvak.values.lastBreakTick) = (2, gorvak.battle.tick));

    /// <summary>The giant is defeated.</summary>
    [GalleryScene("battle/gorvak-falls")]
    public static Node OpenFall(Pictures pictures) => Open(pictures, gorvak => gorvak.battle.environment.OnPlayerVictory(gorvak.player));

    /// <summary>The giant is defeated on his stairs.</summary>
    [GalleryScene("battle/gorvak-tumbles")]
    public static Node OpenTumble(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare("valley/giants-step"),
            gameplay => gameplay.battle.environment.OnPlayerVictory(gameplay.battle.environment.gorvak!.player));

    private static Node Open(Pictures pictures, Action<GorvakBoss> arrange)
    {
        var setup = MatchScenes.Prepare("north/gorvaks-hall");
        setup.map.environment.gorvak!.actionHolders[0].holderActivationDelay = 0;
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            var gorvak = gameplay.battle.environment.gorvak!;
            gameplay.scrolling.LookAt(gorvak.config.position);
            arrange(gorvak);
        });
    }
}
