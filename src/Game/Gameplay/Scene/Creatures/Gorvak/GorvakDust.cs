/*
 * Throws dust and stones from the giant's platform. Update watches for two events, a new break
 * tick and the change of isDown to true, and answers each with one Burst. The node sits at the
 * giant's position, so the emitters can emit at their own origin.
 */
using KX;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Dust and stones fly when the giant's platform breaks, and once more when he sits down on what is left of it.</summary>
internal sealed class GorvakDust : Node
{
    private static readonly Spray dust = new("effect/smoke")
    {
        maximum = 80, life = (0.7f, 1.6f), speed = (60, 260), direction = (0, 180), scale = (1, 2.6f), drag = 3, box = new(420, 60),
        color = Color.Parse("#e3d5bd"), colorOverLife = new(new(0, Color.white), new(0.5f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray stones = new("effect/skill/soil")
    {
        maximum = 40, life = (0.6f, 1.1f), speed = (180, 420), direction = (30, 150), spin = (-400, 400), scale = (0.8f, 1.8f),
        gravity = new(0, -900), box = new(380, 40),
    };

    private readonly GorvakBoss gorvak;
    private readonly Emitter cloud, pieces;
    private Happening lastBreak;
    private bool hasFallen;

    public GorvakDust(GorvakBoss gorvak)
    {
        this.gorvak = gorvak;
        position = gorvak.config.position;
        (cloud, pieces) = (Add(new Emitter(dust)), Add(new Emitter(stones)));
    }

    protected override void Update(float elapsed)
    {
        if (lastBreak.IsNew(gorvak.battle, (int)gorvak.values.lastBreakTick)) Burst(26, 16);
        // Compares with the last frame, so the burst comes once and not in each frame while he is
        // down. It stays below the maximum of 80 clouds and 40 stones.
        if (gorvak.isDown && !hasFallen) Burst(70, 34);
        hasFallen = gorvak.isDown;
    }

    private void Burst(int clouds, int stones)
    {
        cloud.Emit(clouds, default);
        pieces.Emit(stones, default);
    }
}
