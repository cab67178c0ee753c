using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>The effects of special rules on the HUD.</summary>
internal static class RuleScenes
{
    /// <summary>The HUD with many special rules at once, such as hidden numbers of soldiers, a time limit and a forbidden upgrade.</summary>
    [GalleryScene("battle/special-rules")]
    public static Node Open(Pictures pictures) => new MatchWithoutCountdown(pictures, Prepare(
        new PlayerEnergyMax { add = 150 }, new PlayerEnergyOnStart { value = 620 },
        new PlayerCardCost { slotIndex = 2, operationValue = -30 }, new HeroSkills { counts = [0, -1, -1, -1, -1] },
        new Percent { percents = [false, true, false, true] }, new Clouds { types = Clouds.Type.HideNeutral | Clouds.Type.ShowEnemy },
        new TimeLimit { maxTimeLimit = 90 }, new UnitsAttack { factor = 1.3f }, new MaxUpgrade { types = PointInfo.Type.House, maxLevel = 1 }),
        gameplay =>
        {
            var (me, home) = (gameplay.actor!, gameplay.battle.gameplay.points.Find(point => point.owner == gameplay.actor)!);
            gameplay.hud!.OnTogglePoint(me, home);
        });

    /// <summary>The special rules of a battle in an event.</summary>
    [GalleryScene("battle/upside-down")]
    public static Node TurnUpsideDown(Pictures pictures) => TurnUpsideDown(pictures, 103);

    /// <summary>Units run while drums are beating.</summary>
    [GalleryScene("battle/upside-down/drums")]
    public static Node BeatDrums(Pictures pictures) => TurnUpsideDown(pictures, 116);

    /// <summary>A rule with a long description.</summary>
    [GalleryScene("battle/upside-down/builders")]
    public static Node MakeBuildersDizzy(Pictures pictures) => TurnUpsideDown(pictures, 101);

    private static MatchWithoutCountdown TurnUpsideDown(Pictures pictures, int rules)
    {
        var setup = MatchScenes.Prepare();
        return new MatchWithoutCountdown(pictures, setup with { startParameters = setup.startParameters with { specialRules = [rules] } },
            gameplay => gameplay.hud!.goal.Toggle());
    }

    private static Gameplay.BattleSetup Prepare(params CustomRule[] rules)
    {
        var setup = SkillAimingScenes.Prepare(7, 3, 2, 1) with { findRules = _ => new() { rules = rules } };
        setup.matchingResult.connectedPlayers.First(player => !player.isBot).user.sharedModifiers = [1];
        return setup;
    }
}
