/*
 * Rebuilds the worm's marks from its current values in each frame: Update empties the batch, then
 * adds slime, holes, shadows and mounds as the worm's state demands. The marks pass through Show,
 * which drops those in places that can't be seen; the soil and dust emitters bypass it, so their
 * callers check visibility themselves. The methods share time, which drives trembling and waves,
 * and untilDust, which spaces out the particles.
 */
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using WormState = VL2.Gameplay.Modules.Environment.WormState;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The worm's marks on the ground: its slime, shadow and holes, and mounds that show where it will appear and crawl.</summary>
internal sealed class WormTraces : Node
{
    /// <summary>The distance between two bulges in the ground, and how far ahead of the worm they reach.</summary>
    private const float BulgePause = 74, Foresight = 900;

    /// <summary>The speed of the waves that run along the bulges, in bulges per second.</summary>
    private const float BulgeSpeed = 7;

    private static readonly Spray soil = new("effect/skill/soil")
    {
        maximum = 160, life = (0.5f, 1), speed = (120, 330), direction = (40, 140), scale = (0.6f, 1.3f), spin = (-300, 300), gravity = new(0, -700),
    };

    private static readonly Spray dust = new("effect/smoke")
    {
        maximum = 160, life = (0.7f, 1.4f), speed = (15, 60), direction = (20, 160), scale = (0.7f, 1.4f), angle = (0, 360), spin = (-40, 40),
        color = Color.Parse("#d9bd8c"), scaleOverLife = new(new(0, 0.4f), new(1, 1.5f)),
        colorOverLife = new(new(0, Color.white.WithAlpha(0)), new(0.2f, Color.white.WithAlpha(0.6f)), new(1, Color.white.WithAlpha(0))),
    };

    private readonly GameplayComponent root;
    private readonly Modules.Environment.Worm worm;
    private readonly SpriteBatch marks;
    private readonly Picture slime, shadow, hole, mound;
    private readonly Emitter soils, dusts;
    private float time, untilDust;

    public WormTraces(GameplayComponent root, Modules.Environment.Worm worm)
    {
        (this.root, this.worm) = (root, worm);
        marks = Add(new SpriteBatch());
        slime = root.pictures.Get("creature/worm/slime");
        shadow = root.pictures.Get("effect/shadow");
        hole = root.pictures.Get("effect/skill/hole");
        mound = root.pictures.Get("effect/skill/mound");
        soils = root.layers.above.Add(new Emitter(soil));
        dusts = root.layers.above.Add(new Emitter(dust));
    }

    protected override void Update(float elapsed)
    {
        (time, untilDust) = (time + elapsed, untilDust - elapsed);
        marks.Clear();
        var values = worm.values;
        ShowSlime(values);
        if (values.body.isOut) ShowBody(values.body);
        if (values.currentState == WormState.AwaitingExit) Announce(values);
        else if (values.currentState == WormState.SpawnArmy) Show(hole, worm.exit, 1.7f, 1);
        // Reset only after ShowBody and Announce have read it, so that all parts can emit in the
        // same frame. Reset before them, it would stop all soil and dust.
        if (untilDust <= 0) untilDust = 0.09f;
    }

    private void ShowSlime(in Modules.Environment.Worm.Values values)
    {
        var pieces = root.battle.currentState.wormSlime;
        // The picture is scaled to the width of the trace. A piece fades when its timer is below
        // 2: at 1 it is half transparent.
        foreach (var slot in pieces.In(values.slime))
            Show(slime, pieces[slot].position, worm.info.traceWidth / slime.size.x, float.Min(1, pieces[slot].timer / 2));
    }

    private void ShowBody(in Modules.Environment.WormBody.Values body)
    {
        var last = worm.body.partsCount - 1;
        // The first hole stays until the worm has crawled its own length and the appearing
        // distance as well.
        if (body.crawled < worm.body.length + worm.info.appearDistance) Show(hole, worm.body.start, 1.3f, 1);
        // Infinity means that the worm has not dug in yet. Until then mounds show its way,
        // starting 148 units beyond the distance crawled.
        if (body.dugInAt < float.PositiveInfinity) Show(hole, worm.body.GetPlace(body.dugInAt), 1.3f, 1);
        else ShowWay(body.crawled + 2 * BulgePause, 0.75f);
        for (var i = 0; i <= last; i++)
        {
            var (position, height) = worm.body.GetPart(i, root.battle.clock.tickProgress);
            if (height == 0) continue;
            Show(shadow, position, 3 * worm.info.tailData[i].scale, height);
            if (untilDust > 0 || !root.perception.IsVisible(position)) continue;
            // A part that is still partly in the ground throws up soil in each round; one fully
            // out raises dust only now and then.
            if (height < 1) soils.Emit(1, position);
            else if (GlobalRandom.Range(0, 4) == 0) dusts.Emit(1, position);
        }
    }

    /// <summary>Shows a growing mound where the worm will appear.</summary>
    private void Announce(in Modules.Environment.Worm.Values values)
    {
        // Grows from 0 to 1 as the timer runs out: with a quarter of the warning left it is 0.75,
        // and the mound's scale is 2.45.
        var progress = 1 - float.Clamp(values.timer / worm.info.warningDuration, 0, 1);
        var tremble = new Vector2(3 * MathF.Sin(time * 47), 2 * MathF.Sin(time * 61));
        Show(mound, worm.exit + tremble, 0.8f + 2.2f * progress, 1);
        // Before an army there is no crawl to announce.
        if (!values.isArmyNext) ShowWay(BulgePause, progress);
        if (untilDust > 0 || !root.perception.IsVisible(worm.exit)) return;
        soils.Emit(progress > 0.6f ? 2 : 1, worm.exit);
        dusts.Emit(1, worm.exit);
    }

    /// <param name="from">The distance from the place where the worm emerges to the first bulge.</param>
    private void ShowWay(float from, float strength)
    {
        // Bulges sit at fixed multiples of 74, so they keep their places while the worm moves on.
        // From 200, the first is number 3, at 222.
        var first = (int)MathF.Ceiling(from / BulgePause);
        for (var i = first; i * BulgePause < float.Min(from + Foresight, worm.body.longestWay); i++)
        {
            // One wave spans 6 bulges and runs away from the worm. Its negative half is cut off
            // below, so bulges rest between crests.
            var wave = MathF.Sin((time * BulgeSpeed - i) / 6 * MathF.Tau);
            // Opacity falls evenly with the distance: 450 units past the start, half of it is
            // left.
            Show(mound, worm.body.GetPlace(i * BulgePause), 0.75f + 0.3f * MathF.Max(0, wave),
                strength * (1 - (i * BulgePause - from) / Foresight) * (0.55f + 0.45f * MathF.Max(0, wave)));
        }
    }

    private void Show(Picture picture, Vector2 position, float scale, float alpha)
    {
        if (root.perception.IsVisible(position))
            marks.Add(new() { picture = picture, position = position, scale = Vector2.one * scale, color = Color.white.WithAlpha(alpha) });
    }
}
