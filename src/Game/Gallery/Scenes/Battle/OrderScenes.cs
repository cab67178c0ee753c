using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.GenericMoraleChangeSource;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Orders, attacks and captured buildings.</summary>
internal static class OrderScenes
{
    /// <summary>The id of the card that creates wind.</summary>
    private const int Weathercock = 47;

    [GalleryScene("stage/order")]
    public static Node Open(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay => DrawOrder(gameplay, target: 5));

    /// <summary>Forecasts of attacks.</summary>
    [GalleryScenes, GalleryMoment(1.5f)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenForecasts()
    {
        yield return ("battle/attack", pictures => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), AttackTower));
        yield return ("battle/attack/large", pictures => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), AttackLargeVillage));
    }

    /// <summary>The hint for new players after a captured building has lost a level.</summary>
    [GalleryScene("battle/taken")]
    public static Node OpenTaken(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay =>
        {
            gameplay.battle.gameplay.points[3].SetOwner(gameplay.actor!);
            gameplay.hud!.hints.AddText("Sight|Floors", time: 60);
        });

    /// <summary>
    /// Attacks on buildings of all sizes. Some buildings are near the players bar or other panels, which leave little room for a warning sign.
    /// </summary>
    [GalleryScenes, GalleryMoment(1)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenAlarms()
    {
        yield return ("battle/alarms", pictures => new MatchWithoutCountdown(pictures, MatchScenes.Prepare("market-cross"), Attack));
        yield return ("battle/alarms/friends", pictures => LocalPlayersScenes.Open(pictures, guests: 3, "market-cross", Attack));
    }

    /// <summary>The player has cast the weathercock skill on a building, and points at another one to choose the wind's direction.</summary>
    [GalleryScene("battle/order-card")]
    public static Node OpenCard(Pictures pictures)
        => new MatchWithoutCountdown(pictures, SkillAimingScenes.Prepare(Weathercock), gameplay =>
        {
            gameplay.actor!.energy.AddEnergy(500);
            gameplay.actor.ActivateSkillElement(0, 0, gameplay.battle.gameplay.points[0].position);
            DrawOrder(gameplay, target: 5, count: 1);
        });

    /// <summary>An enemy has sent a fake army. Units that pass the player's tower are revealed.</summary>
    [GalleryScene("battle/paper-army")]
    public static Node OpenPaperArmy(Pictures pictures)
    {
        var card = DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(card => card.name == "skills/paper-army")!;
        PointInfo? home = null;
        var scene = new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay =>
        {
            var (points, players) = (gameplay.battle.gameplay.points, gameplay.battle.players.players);
            points[2].SetOwner(players[0]);
            points[2].baseModule.SetBuildingInfo(players[0].buildings.Find(PointInfo.Type.Tower, 2));
            home = points[10];
            home.SetOwner(players[1]);
            home.garrison.value = 24;
            players[1].energy.AddEnergy(500);
            gameplay.battle.skills.StartSkillForPlayer(players[1], home.position, card.skill!.skillDescription!.skillResource!, checkCooldown: false);
        });
        scene.Add(new EveryFrameAction(() =>
        {
            if (home?.HasEffect(effect => effect.values.isUsed) == true) home.garrison.Go(home.battle.gameplay.points[0], 24);
        }));
        return scene;
    }

    /// <summary>Draws an attack on an enemy's tower. Both sides have forges and morale.</summary>
    private static void AttackTower(GameplayComponent gameplay)
    {
        var (points, players) = (gameplay.battle.gameplay.points, gameplay.battle.players.players);
        foreach (var (point, owner) in new[] { (3, 0), (5, 0), (11, 1), (10, 1) })
        {
            points[point].SetOwner(players[owner]);
            if (point != 10)
                points[point].baseModule.SetBuildingInfo(players[owner].buildings.Find(PointInfo.Type.Smithy, 1));
        }
        players[0].morale.SetMoraleLevel(3, Generic);
        players[1].morale.SetMoraleLevel(1, Generic);
        DrawOrder(gameplay, target: 10);
    }

    /// <summary>Draws an attack on a large neutral village, which would lose a level when captured.</summary>
    private static void AttackLargeVillage(GameplayComponent gameplay)
    {
        gameplay.battle.gameplay.points[3].baseModule.SetLevel(3);
        DrawOrder(gameplay, target: 3);
    }

    private static void Attack(GameplayComponent gameplay)
    {
        var (battle, me, kinds) = (gameplay.battle, gameplay.actor!, new[] { PointInfo.Type.Smithy, PointInfo.Type.House, PointInfo.Type.Tower });
        var points = battle.gameplay.points;
        var enemy = points.Last(point => !point.owner.info.isNeutral && point.owner != me);
        foreach (var (i, point) in points.Index())
        {
            if (point == enemy) continue;
            point.SetOwner(me);
            point.baseModule.SetBuildingInfo(me.buildings.Find(kinds[i % kinds.Length], 1 + i % 4));
            battle.units.Go(enemy, point, 3, enemy.owner);
        }
    }

    /// <summary>Gives the first buildings to the player, and draws an order from them.</summary>
    private static void DrawOrder(GameplayComponent gameplay, int target, int count = 3)
    {
        var points = gameplay.battle.gameplay.points;
        foreach (var point in points[..count]) point.SetOwner(gameplay.actor!);
        gameplay.playerInput!.selection.points.AddRange(points[..count]);
        gameplay.OnPointerDown(new(0, 0, PlaceOf(0)));
        gameplay.OnDragBegin(default, default);
        gameplay.OnDragged(new(0, 0, PlaceOf(target)));

        Vector2 PlaceOf(int point) => gameplay.camera.WorldToScreen(points[point].position + new Vector2(0, 50));
    }

    /// <summary>Calls an action in every frame.</summary>
    private sealed class EveryFrameAction(Action action) : Node
    {
        protected override void Update(float elapsed) => action();
    }
}
