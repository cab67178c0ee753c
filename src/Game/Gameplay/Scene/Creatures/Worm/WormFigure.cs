using KX;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views;
using VL2.Views.Ground;
using WormState = VL2.Gameplay.Modules.Environment.WormState;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>
/// The worm's body, made of parts that stretch and shrink in waves as it crawls. While the worm releases an army, it only stands in its hole.
/// </summary>
internal sealed class WormFigure : Node
{
    private const int ChewingPictures = 6;

    /// <summary>The distance that the worm crawls during one wave, and how much taller a part is at the crest, as a share of its height.</summary>
    private const float WaveLength = 210, WaveHeight = 0.09f;

    private readonly GameplayComponent root;
    private readonly Modules.Environment.Worm worm;
    private readonly Sprite[] parts;
    private readonly Sprite host;
    private readonly Picture[] standing;
    private Spring rise;
    private float time;

    public WormFigure(GameplayComponent root, Modules.Environment.Worm worm)
    {
        (this.root, this.worm) = (root, worm);
        standing = Read("effect/skill/worm");
        parts = new Sprite[worm.body.partsCount];
        for (var i = 0; i < parts.Length; i++)
            parts[i] = root.layers.standing.Add(new Sprite(root.pictures.Get("creature/worm/part")) { pivot = new(0.5f, 0.14f), active = false });
        host = root.layers.standing.Add(GroundView.CreateSprite(standing[0], Vector2.zero));
        host.owner = root.battle.players.neutral.info.GetPalette()!.flagColor;
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        for (var i = 0; i < parts.Length; i++) Place(i);
        StandUp(elapsed);
    }

    private void Place(int index)
    {
        var (position, height) = worm.body.GetPart(index, root.battle.clock.tickProgress);
        var part = parts[index];
        part.active = height > 0 && root.perception.IsVisible(position);
        if (!part.active) return;
        var wave = 1 + WaveHeight * MathF.Sin((worm.values.body.crawled / WaveLength - index * 0.27f) * MathF.Tau);
        var size = worm.info.tailData[index].scale * GroundView.PictureScale * float.Lerp(0.45f, 1, height);
        (part.position, part.depth) = (position, position.y);
        part.scale = new(size / wave, size * wave * float.Lerp(0.5f, 1, height));
        if (index == 0) Turn(part);
    }

    /// <summary>Chooses the picture of the head for the worm's direction.</summary>
    private void Turn(Sprite head)
    {
        var delta = worm.body.direction;
        var side = MathF.Abs(delta.x) > 1.2f * MathF.Abs(delta.y) ? "side" : delta.y > 0 ? "back" : "front";
        head.picture = root.pictures.Get($"creature/worm/head-{side}", new(moment: MathF.Floor(time * 2 % 1 * ChewingPictures) / ChewingPictures));
        if (side == "side" && delta.x < 0) head.scale = new(-head.scale.x, head.scale.y);
        head.depth -= 12; // keeps the head in front of the body while the worm crawls sideways
    }

    private void StandUp(float elapsed)
    {
        rise.target = worm.values.currentState == WormState.SpawnArmy ? 1 : 0;
        rise.Step(elapsed, 160, 0.5f);
        host.active = rise.value > 0.05f && root.perception.IsVisible(host.position);
        if (rise.target > 0) (host.position, host.depth) = (worm.exit, worm.exit.y + 20);
        host.scale = new Vector2(1, MathF.Max(0, rise.value)) * GroundView.PictureScale;
        host.picture = standing[(int)(time * 2 % 1 * ChewingPictures)];
    }

    private Picture[] Read(string picture)
        => [.. Enumerable.Range(0, ChewingPictures).Select(i => root.pictures.Get(picture, new(moment: (float)i / ChewingPictures)))];
}
