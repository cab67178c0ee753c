using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Managers.Multiplayer;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>How the player aims skills.</summary>
internal static class SkillAimingScenes
{
    private const int ColdRing = 2, Balloon = 3, Tunnel = 7, Chains = 8, Cart = 36, FeatherBeds = 45;

    [GalleryScene("battle/aim")]
    public static Node OpenAim(Pictures pictures) => Aim(pictures, Chains, aim => aim.candidates[0].position + new Vector2(40, 20));

    /// <summary>Aiming at moving units.</summary>
    [GalleryScene("battle/aim-units")]
    public static Node OpenUnits(Pictures pictures) => Aim(pictures, ColdRing, aim => aim.candidates.LastOrDefault()?.position ?? Vector2.zero);

    /// <summary>Aiming at night. Aiming darkens the land less than by day, because it is already dark.</summary>
    [GalleryScene("battle/aim-night")]
    public static Node OpenNight(Pictures pictures)
        => Aim(pictures, ColdRing, aim => aim.candidates.LastOrDefault()?.position ?? Vector2.zero, map: "lantern-wood");

    /// <summary>A skill that targets a place instead of buildings or units.</summary>
    [GalleryScene("battle/aim-place")]
    public static Node OpenPlace(Pictures pictures) => Aim(pictures, Balloon, _ => new(-60, 60));

    /// <summary>Aiming at the player's own building.</summary>
    [GalleryScene("battle/aim-tunnel")]
    public static Node OpenTunnel(Pictures pictures) => Aim(pictures, Tunnel, aim => aim.candidates[0].position);

    /// <summary>Aiming a skill that adds soldiers to a building. The building is already full.</summary>
    [GalleryScene("battle/aim-full")]
    public static Node OpenFull(Pictures pictures) => Aim(pictures, FeatherBeds, aim =>
    {
        var point = (PointInfo)aim.candidates[0];
        point.garrison.value = point.garrison.maxValue;
        return point.position;
    });

    /// <summary>Aiming a cart that rolls along a road.</summary>
    [GalleryScene("battle/aim-road")]
    public static Node OpenRoad(Pictures pictures) => Aim(pictures, Cart, _ => new(-420, -100));

    [GalleryScene("battle/aim-missed")]
    public static Node OpenMissed(Pictures pictures) => Aim(pictures, Chains, _ => new(-20, 0));

    /// <summary>The player has dropped a card where it would hit nobody.</summary>
    [GalleryScene("battle/aim-refused"), GalleryMoment(0.6f)]
    public static Node OpenRefused(Pictures pictures) => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay
        => gameplay.orders.ShowRefusal(gameplay.playerInput!, new(760, 400), Localization.Get("Skill|AimAtUnits")));

    private static Node Aim(Pictures pictures, int card, Func<SkillAim, Vector2> choose, string map = "two-fords")
    {
        SkillAim? aim = null;
        var scene = new MatchWithoutCountdown(pictures, Prepare(MatchScenes.Prepare(map), card), gameplay =>
        {
            gameplay.actor!.energy.AddEnergy(500);
            gameplay.playerInput!.skills.SelectCard(0);
            aim = gameplay.playerInput.skills.aim;
        });
        scene.Add(new FixedAim(() => aim?.PointAt(choose(aim))));
        return scene;
    }

    /// <param name="cards">The ids of the cards in the hero's slots.</param>
    public static BattleSetup Prepare(params int[] cards) => Prepare(MatchScenes.Prepare(), cards);

    private static BattleSetup Prepare(BattleSetup setup, params int[] cards)
    {
        var person = setup.matchingResult.connectedPlayers.First(player => !player.isBot);
        person.user.hero.skills = [.. cards.Select(card => new Matching.SkillChoice(card, level: 1))];
        return setup;
    }

    /// <summary>Sets the aim again in every frame, because the real pointer changes it.</summary>
    private sealed class FixedAim(Action point) : Node
    {
        protected override void LateUpdate(float elapsed) => point();
    }
}
