using KX;
using KX.Engine;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.DestructibleObjects;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Walls;

/// <summary>The walls of the map, with their damage and collapse.</summary>
public sealed class WallsView : Node
{
    public WallsView(GameplayComponent root)
    {
        if (root.battle.walls.objects is not { Length: > 0 } walls) return;
        var dust = new WallDust(root.layers.above);
        foreach (var wall in walls) Add(new WallView(root, wall, dust));
        Add(new WallKeyMarks(root));
    }
}

/// <summary>
/// One wall. The more damage it has taken, the more of its pieces are cracked. When it falls, its pieces fall from the middle outwards.
/// </summary>
internal sealed class WallView : Node
{
    private readonly GameplayComponent root;
    private readonly DestructibleObjectInfo wall;
    private readonly WallDust dust;
    private readonly WallPiece[] pieces;
    private readonly HealthBar healthBar;

    /// <summary>The order in which the pieces crack and fall, as a number from 0 to 1 for each piece.</summary>
    private readonly float[] order;
    private int shownHp;

    /// <summary>The piece that the next bullet will hit; null while no bullet is on its way.</summary>
    private WallPiece? target;

    public WallView(GameplayComponent root, DestructibleObjectInfo wall, WallDust dust)
    {
        this.root = root;
        this.wall = wall;
        this.dust = dust;
        shownHp = wall.values.hp;
        var look = new WallLook(wall.destructionObjectBuildingInfo.parameters!.viewResource, root.camera.ground.scenery.style.cover);
        pieces = [.. wall.pieces.Select(position => root.layers.standing.Add(new WallPiece(root.pictures, look, position, root.layers.flat)))];
        healthBar = root.layers.signs.Add(new HealthBar(root, pieces.MinBy(piece => piece.position.y)!, below: 24));
        // the middle breaks first, and then its neighbours
        order = [.. pieces.Select((_, i) => MathF.Abs(2 * i + 1 - pieces.Length) / pieces.Length)];
    }

    protected override void Update(float elapsed)
    {
        if (!root.perception.IsVisible(wall.info.position)) return;
        var isSeen = !root.hasSkipped;
        if (wall.values.hp < shownHp && isSeen) OnHit();
        shownHp = wall.values.hp;
        for (var i = 0; i < pieces.Length; i++)
        {
            var state = FindState(order[i]);
            if (state == pieces[i].state) continue;
            if (isSeen && state == WallState.Fallen) dust.Fall(pieces[i].position);
            else if (isSeen && state == WallState.Cracked) dust.Chip(pieces[i].position);
            pieces[i].Show(state, isSeen);
        }
        target = FindTarget();
    }

    private WallPiece? FindTarget()
    {
        var state = root.battle.currentState;
        var (soonest, position) = (float.PositiveInfinity, Vector2.zero);
        foreach (var slot in state.bullets.In(state.lists.value.bullets))
        {
            ref var bullet = ref state.bullets[slot];
            var left = bullet.flyTime - bullet.elapsedTime;
            if (left < soonest && wall.IsTargetOf(bullet)) (soonest, position) = (left, bullet.willAtPosition - DestructibleObjectInfo.middle);
        }
        return soonest < float.PositiveInfinity ? pieces.MinBy(piece => Vector2.Distance(piece.position, position)) : null;
    }

    private void OnHit()
    {
        var parameters = wall.destructionObjectBuildingInfo.parameters!;
        AudioManager.Play(wall.isStanding ? parameters.hitSFX : parameters.fallSFX, null, wall.info.position);
        foreach (var piece in pieces) piece.Push(wall.isStanding ? 0.5f : 2);
        healthBar.Show((float)wall.values.hp / wall.info.hp);
        dust.Chip((target ?? pieces[GlobalRandom.Range(0, pieces.Length)]).position);
    }

    private WallState FindState(float order)
    {
        if (wall.isStanding) return 1 - (float)wall.values.hp / wall.info.hp > order * 0.8f + 0.1f ? WallState.Cracked : WallState.Whole;
        var fallen = wall.info.destroyDuration > 0 ? 1 - wall.values.destroyTimer / wall.info.destroyDuration : 1;
        return fallen >= order ? WallState.Fallen : WallState.Cracked;
    }
}

/// <summary>The particles of all walls. Each kind of particle has one emitter for all walls.</summary>
internal sealed class WallDust(Node air)
{
    private static readonly Spray clouds = new("effect/smoke")
    {
        maximum = 160, life = (0.5f, 1.1f), speed = (30, 110), direction = (10, 170), scale = (0.9f, 1.9f), angle = (0, 360), spin = (-60, 60),
        drag = 3, box = new(60, 20), scaleOverLife = new(new(0, 0.4f), new(0.3f, 1), new(1, 1.2f)),
        colorOverLife = new(new(0, Color.white), new(0.5f, Color.white.WithAlpha(0.8f)), new(1, Color.white.WithAlpha(0))),
    };

    private static readonly Spray chips = new("effect/stone")
    {
        maximum = 120, life = (0.5f, 0.8f), speed = (110, 260), direction = (35, 145), scale = (0.35f, 0.8f), angle = (0, 360), spin = (-500, 500),
        gravity = new(0, -700), colorOverLife = new(new(0.7f, Color.white), new(1, Color.white.WithAlpha(0))),
    };

    private readonly Emitter cloudEmitter = air.Add(new Emitter(clouds));
    private readonly Emitter chipEmitter = air.Add(new Emitter(chips));

    /// <summary>Lets stones fly where a bullet hits a wall, or where a piece of the wall cracks.</summary>
    public void Chip(Vector2 position) => chipEmitter.Emit(3, position + new Vector2(0, 35));

    /// <summary>Lets dust and stones fly where a piece of a wall falls.</summary>
    public void Fall(Vector2 position)
    {
        cloudEmitter.Emit(7, position + new Vector2(0, 20));
        chipEmitter.Emit(5, position + new Vector2(0, 30));
    }
}

/// <summary>Marks the key buildings of walls. A wall falls when one team holds a whole group of its key buildings.</summary>
internal sealed class WallKeyMarks : Node
{
    private readonly GameplayComponent root;
    private readonly BlockingWalls blockingWalls;
    private readonly List<(RoofMark mark, Point point, DestructibleObjectInfo wall)> marks = [];

    public WallKeyMarks(GameplayComponent root)
    {
        (this.root, blockingWalls) = (root, new(root));
        foreach (var wall in root.battle.walls.objects)
            foreach (var index in (wall.info.destructIfCatched ?? []).SelectMany(group => group.indices!).Distinct())
                marks.Add((root.layers.signs.Add(new RoofMark(root, root.points[index], "sign/key")), root.points[index], wall));
    }

    protected override void Update(float elapsed)
    {
        var isNear = marks.Count > 0 && (root.isWatched || blockingWalls.FindKeys() != null);
        foreach (var (mark, point, wall) in marks)
            mark.isShown = isNear && wall.isStanding && !root.battle.players.InAllianceWithAnyLocalPlayer(point.info.owner, includeSpectators: false);
    }
}
