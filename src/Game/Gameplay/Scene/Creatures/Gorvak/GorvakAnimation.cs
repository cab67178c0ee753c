/*
 * Computes the giant's pose. Step advances the timers for breathing, blinking, glancing and
 * fidgeting; Pose then rebuilds the whole pose from these timers and the state of the battle, so
 * without Step the idle motion stands still. Within Pose, the order is breathing and glances,
 * mood, and finally the gestures of Act. GetBreak is separate and tells how far each piece of the
 * platform has fallen.
 */
using KX;
using KX.Engine;
using Stage.Drawing;
using VL2.Gameplay.Modules.Environment.Gorvak;
using static VL2.Gameplay.Modules.Environment.Gorvak.EmotionHolderConfig;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>Animates the giant: his breathing, his glances, his emotions and his current movement.</summary>
internal sealed class GorvakAnimation(GorvakBoss gorvak, Puppet body)
{
    /// <summary>How many pieces can break off the giant's platform.</summary>
    public const int MaxBreaks = 5;

    private const float BreathTime = 4.2f, BlinkTime = 0.3f, StaggerTime = 1.6f, FallTime = 0.7f, MoodTime = 5;

    /// <summary>Idle gestures.</summary>
    private static readonly string[] fidgets = ["scratch", "stir"];

    private readonly Battle battle = gorvak.battle;
    private readonly int beaconsCount = gorvak.battle.gameplay.points.Count(point => point.isDominationPoint);

    /// <summary>
    /// The timers for blinking and fidgeting count down to 0 as a pause and then below 0 while the
    /// movement itself plays.
    /// </summary>
    private float breath, untilBlink = 2, untilLook, untilFidget = 3;
    private PuppetGesture? fidget;
    private Vector2 look, seen;

    /// <summary>
    /// A tick of 0 means that nothing has broken yet. The huge value then keeps the stagger from
    /// playing.
    /// </summary>
    private float sinceBreak => gorvak.values.lastBreakTick == 0 ? float.MaxValue : battle.clock.GetTimeSince(gorvak.values.lastBreakTick);

    /// <summary>How far a piece of the platform has fallen, from 0 to 1.</summary>
    public float GetBreak(int number)
    {
        var beacons = gorvak.values.maxPlayerDominationPointsCount;
        // With 3 beacons, CountPieces gives 1, 3 and 5. When the count rises from 1 to 2, piece 1
        // is already down, pieces 2 and 3 fall now, and 4 and 5 stay in place.
        if (gorvak.values.state == GorvakBoss.State.Die || number <= CountPieces(beacons - 1)) return 1;
        return number > CountPieces(beacons) ? 0 : float.Clamp(sinceBreak / FallTime, 0, 1);
    }

    public void Step(float seconds)
    {
        breath = (breath + seconds / BreathTime) % 1;
        untilBlink -= seconds;
        if (untilBlink < -BlinkTime) untilBlink = GlobalRandom.Range(1.5f, 5);
        untilLook -= seconds;
        if (untilLook <= 0)
        {
            look = new(GlobalRandom.Range(-1f, 1), GlobalRandom.Range(0, 1f));
            untilLook = GlobalRandom.Range(0.8f, 3.5f);
        }
        // Covers a share of the remaining way, 16 % in a frame of 0.02 seconds. The limit of 1
        // prevents overshooting in a long frame.
        seen += (look - seen) * float.Min(1, 8 * seconds);
        untilFidget -= seconds;
        // Goes on only when the current fidget has played to its end. The one chosen next waits
        // out a new pause of 3 to 8 seconds before it starts. The puppet must have a gesture for
        // each name in fidgets, or First throws.
        if (untilFidget > -(fidget?.seconds ?? 0)) return;
        var name = fidgets[GlobalRandom.Range(0, fidgets.Length)];
        fidget = body.gestures.First(gesture => gesture.name == name);
        untilFidget = GlobalRandom.Range(3f, 8);
    }

    public void Pose()
    {
        body.ResetPose();
        var air = (1 - MathF.Cos(2 * MathF.PI * breath)) / 2;
        body.Move("body", default, width: 1 + 0.008f * air, height: 1 + 0.012f * air);
        body.Move("head", new(seen.x * 4, 2 * seen.y - 2 * air), seen.x * 2);
        body.Move("face", new(seen.x * 6, seen.y * 3));
        body.Move("eyes", new(seen.x * 5, seen.y * 4));
        body.Move("ladle", new(0, -2 * air), -air);
        body.Move("hand", new(0, -2 * air), 1.5f * air);
        // With a cage in the config, the goose that belongs to the giant's own picture is scaled
        // to nothing.
        var goose = gorvak.config.cage == null ? 1 : 0;
        body.Move("goose", new(0, air), 2 * MathF.Sin(4 * MathF.PI * breath), goose, goose);
        PoseMood();
        Act();
    }

    /// <summary>
    /// Divides whole numbers and rounds down. The lower limit of 1 avoids a division by zero on a
    /// map without beacons.
    /// </summary>
    private int CountPieces(int beacons) => beacons * MaxBreaks / int.Max(1, beaconsCount);

    private void PoseMood()
    {
        var isMoved = gorvak.values.emotionTick > 0 && battle.clock.GetTimeSince(gorvak.values.emotionTick) < MoodTime;
        EmotionType? mood = isMoved ? gorvak.emotion!.emotion : null;
        var isFallen = gorvak.values.state == GorvakBoss.State.Die;
        body.Move("brows", new(0, mood switch { EmotionType.Rage => 10, EmotionType.Happy or EmotionType.Good => -8, _ => 0 }));
        var isUpset = mood is EmotionType.Rage or EmotionType.Cry;
        // The negative height turns the mouth upside down. This is left out during a stagger and
        // after the fall.
        if (isUpset && !isFallen && sinceBreak >= StaggerTime) body.Move("mouth", default, height: -0.8f);
        var tired = isFallen ? 0.5f : gorvak.isSleepy ? 0.65f : mood == EmotionType.Rage ? 0.35f : 0;
        // Half a sine wave: the lids are fully closed at -0.15 and open again at -0.3. The larger
        // of blink and tired counts, so a blink never opens tired eyes.
        var blink = untilBlink < 0 ? MathF.Sin(MathF.PI * float.Clamp(-untilBlink / BlinkTime, 0, 1)) : 0;
        var closed = MathF.Max(blink, tired);
        body.Move("lids", default, height: closed < 0.2f ? 0 : closed);
    }

    /// <summary>Plays the giant's current movement, and his staggering when the platform breaks.</summary>
    private void Act()
    {
        if (gorvak.moves.current is { } movement)
        {
            if (movement.state == StateAnimationSequenceConfig.State.Idle && !gorvak.isSleepy && untilFidget < 0 && fidget != null)
                body.Do(fidget, -untilFidget / fidget.seconds);
            var (index, time) = gorvak.moves.part;
            Do(movement.sequenceItems[index].animation.ToString(), time / movement.sequenceItems[index].duration);
        }
        if (sinceBreak < StaggerTime && gorvak.values.state == GorvakBoss.State.Active) Do("stagger", sinceBreak / StaggerTime);
    }

    /// <summary>
    /// Ignores case, because the names come from enum values as well as from literals. A name
    /// without a matching gesture does nothing.
    /// </summary>
    private void Do(string name, float moment)
    {
        foreach (var gesture in body.gestures)
            if (gesture.name.Equals(name, StringComparison.OrdinalIgnoreCase)) body.Do(gesture, float.Min(moment, 1));
    }
}
