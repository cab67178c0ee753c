using KX.Engine;
using Stage.Scene;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.DestructibleObjects;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Walls;

/// <summary>One wall. The more bullets have hit it, the more of its pieces are cracked; then they fall one after the other.</summary>
internal sealed class WallView : Node
{
    private readonly GameplayComponent root;
    private readonly DestructibleObjectInfo wall;
    private readonly WallDust dust;
    private readonly WallPiece[] pieces;
    private readonly EnduranceSign sign;

    /// <summary>For each piece, after which share of the damage it breaks.</summary>
    private readonly float[] order;
    private int shownHp;

    public WallView(GameplayComponent root, DestructibleObjectInfo wall, WallDust dust)
    {
        (this.root, this.wall, this.dust, shownHp) = (root, wall, dust, wall.values.hp);
        var look = new WallLook(wall.destructionObjectBuildingInfo.parameters!.viewResource, root.camera.ground.scenery.style.cover);
        pieces = [.. wall.pieces.Select(place => root.layers.standing.Add(new WallPiece(root.pictures, look, place, root.layers.flat)))];
        sign = root.layers.signs.Add(new EnduranceSign(root, pieces.MinBy(piece => piece.position.y)!, below: 24));
        // the middle gives way first, and its neighbours follow
        order = [.. pieces.Select((_, i) => MathF.Abs(2 * i + 1 - pieces.Length) / pieces.Length)];
    }

    protected override void Update(float elapsed)
    {
        if (!root.perception.IsVisible(wall.info.position)) return;
        var isSeen = root.replay?.hasJumped != true;
        if (wall.values.hp < shownHp && isSeen) OnHit();
        shownHp = wall.values.hp;
        for (var i = 0; i < pieces.Length; i++)
        {
            var state = FindState(order[i]);
            if (state == pieces[i].state) continue;
            if (isSeen && state == WallState.Fallen) dust.Fall(pieces[i].position);
            pieces[i].Show(state, isSeen);
        }
    }

    private void OnHit()
    {
        var parameters = wall.destructionObjectBuildingInfo.parameters!;
        AudioManager.Play(wall.isStanding ? parameters.hitSFX : parameters.fallSFX, null, wall.info.position);
        foreach (var piece in pieces) piece.Push(wall.isStanding ? 0.5f : 2);
        sign.Show((float)wall.values.hp / wall.info.hp);
        dust.Chip(pieces[GlobalRandom.Range(0, pieces.Length)].position);
    }

    private WallState FindState(float order)
    {
        if (wall.isStanding) return 1 - (float)wall.values.hp / wall.info.hp > order * 0.8f + 0.1f ? WallState.Cracked : WallState.Whole;
        var fallen = wall.info.destroyDuration > 0 ? 1 - wall.values.destroyTimer / wall.info.destroyDuration : 1;
        return fallen >= order ? WallState.Fallen : WallState.Cracked;
    }
}
