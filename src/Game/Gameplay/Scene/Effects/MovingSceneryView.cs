/*
 * Places one sprite for each mover of the ground's scenery. FindTime turns the state of the match
 * into the seconds a mover has been under way, and Show hides the sprite if they are negative or
 * else asks the mover for the place and direction at that time. No position is carried over from
 * frame to frame, so the sprites follow the match clock even when it jumps.
 */
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Shows things that move over the land, such as boats and geese.</summary>
public sealed class MovingSceneryView : Node
{
    /// <summary>How far a moving thing sways to each side, in degrees.</summary>
    private const float Sway = 2.5f;

    private readonly Battle battle;
    private readonly (MovingScenery mover, Sprite view)[] all;

    public MovingSceneryView(GameplayComponent root)
    {
        battle = root.battle;
        all = [.. root.camera.ground.scenery.movers.Select(mover =>
            (mover, root.layers.standing.Add(GroundView.CreateSprite(root.pictures.Get(mover.picture), mover.way[0], mover.scale))))];
        var light = root.camera.ground.scenery.style.light;
        foreach (var (mover, view) in all)
        {
            view.color = light;
            if (mover.spray != null) LandEmitters.Add(root.pictures, view, mover.spray, light);
        }
        // Hides movers that aren't on the map yet without waiting for the first Update.
        Show();
    }

    protected override void Update(float elapsed) => Show();

    private void Show()
    {
        foreach (var (mover, view) in all)
        {
            var time = FindTime(mover);
            view.active = time >= 0;
            if (!view.active) continue;
            var (position, isLeft) = mover.Find(time);
            (view.position, view.depth) = (position, position.y);
            // The width comes from the height, which keeps its sign, so a mirrored sprite doesn't
            // flip back in the next frame.
            view.scale = new(isLeft ? -view.scale.y : view.scale.y, view.scale.y);
            if (mover.way.Length > 1 && time > 0) view.angle = Sway * MathF.Sin(time * (2 + mover.speed / 6));
        }
    }

    /// <summary>Seconds since the thing began to move; less than 0 while it isn't on the map.</summary>
    private float FindTime(MovingScenery mover)
    {
        var sinceTick = battle.clock.timeSinceTick;
        if (mover.step >= 0)
        {
            var script = battle.environment.scroller.values;
            return script.step == mover.step ? script.time + sinceTick : -1;
        }
        if (mover.group != null)
        {
            var time = battle.triggers.GetTimeSinceEnabled(mover.group);
            return time >= 0 ? time + sinceTick : -1;
        }
        if (mover.trigger != null)
        {
            var time = battle.tutorials.FindTimeOf(mover.trigger);
            // Unlike the other cases this one gives 0 instead of -1, so the thing waits visibly at
            // its start until the trigger.
            return time > 0 ? time + sinceTick : 0;
        }
        return battle.tick < mover.fromTick || battle.tick > mover.toTick ? -1 : battle.clock.GetTimeSince(mover.fromTick);
    }
}
