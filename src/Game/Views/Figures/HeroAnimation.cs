using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;

namespace VL2.Views;

/// <summary>The animation of a hero, who breathes, blinks, looks around and makes gestures.</summary>
internal sealed class HeroAnimation
{
    private const float BreathTime = 4.4f, BlinkTime = 0.3f, GreetingTime = 1.3f, JoyTime = 1.6f;

    private readonly GazeDirection gazeDirection = new();
    private Spring vigour = new(0), brows = new(0), grief = new(0), swing = new(0);
    private float breath, untilBlink = 2, untilGesture = 4, gestureTime;
    private float greeting = GreetingTime, joy = JoyTime;
    private PuppetGesture? gesture;

    private bool isSad;

    /// <summary>The hero's own gestures, which are played in random order.</summary>
    public IReadOnlyList<PuppetGesture> gestures { get; set; } = [];

    /// <summary>Whether the hero makes one gesture after another, with only short pauses.</summary>
    public bool isAtWork
    {
        get;
        set
        {
            field = value;
            if (value) untilGesture = MathF.Min(untilGesture, 1);
        }
    }

    /// <summary>The progress of the current gesture, from 0 to 1; 0 if there is none.</summary>
    public float progress => gesture == null ? 0 : gestureTime / gesture.seconds;

    /// <summary>Whether the hero only breathes, which is so slow that fewer frames are enough.</summary>
    public bool isCalm => gesture == null && untilBlink > 0 && greeting >= GreetingTime && joy >= JoyTime && gazeDirection.seemsStill
        && brows.seemsStill && grief.seemsStill && swing.seemsStill;

    public void Greet() => (greeting, isSad) = (0, false);

    public void Rejoice()
    {
        joy = 0;
        isSad = false;
        untilGesture = 0;
    }

    /// <summary>Makes the hero sad until the next greeting or joy.</summary>
    public void Grieve() => (isSad, gesture) = (true, null);

    /// <param name="sight">The direction in which the hero should look, with coordinates from -1 to 1; null for no particular direction.</param>
    /// <param name="isIdle">Whether the player is inactive. The hero then comes to rest.</param>
    public void Step(float seconds, Vector2? sight, bool isIdle)
    {
        greeting += seconds;
        joy += seconds;
        vigour.target = isIdle ? 0 : 1;
        vigour.Step(seconds, 3, 1);
        breath = (breath + seconds / BreathTime * (isSad ? 0.7f : 1)) % 1;
        gazeDirection.Step(seconds, isIdle || isSad ? Vector2.zero : sight, isIdle || isSad || gesture != null);
        brows.target = greeting < GreetingTime || joy < JoyTime ? 1 : 0;
        brows.Step(seconds, 60, 0.8f);
        grief.target = isSad ? 1 : 0;
        grief.Step(seconds, 8, 1);
        swing.target = gazeDirection.head.x;
        swing.Step(seconds, 40, 0.25f);
        StepGesture(seconds, isIdle);
        untilBlink -= isIdle && untilBlink > 0 ? 0 : seconds;
        if (untilBlink < -BlinkTime) untilBlink = GlobalRandom.Range(1.8f, 6);
    }

    private void StepGesture(float seconds, bool isIdle)
    {
        if (gesture != null)
        {
            gestureTime += seconds;
            if (gestureTime < gesture.seconds) return;
            gesture = null;
            untilGesture = isAtWork ? GlobalRandom.Range(0.1f, 0.6f) : GlobalRandom.Range(5f, 11);
        }
        if (isIdle || isSad || gestures.Count == 0) return;
        untilGesture -= seconds;
        if (untilGesture > 0) return;
        gesture = gestures[GlobalRandom.Range(0, gestures.Count)];
        gestureTime = 0;
    }

    public void Pose(Puppet puppet)
    {
        var (eyes, head) = (gazeDirection.eyes, gazeDirection.head);
        var air = vigour.value * (1 - MathF.Cos(2 * MathF.PI * breath)) / 2;
        var nod = greeting < GreetingTime ? MathF.Sin(MathF.PI * greeting / GreetingTime) : 0;
        var hop = joy < JoyTime ? MathF.Sin(4 * MathF.PI * joy / JoyTime) * (joy / JoyTime - 1) : 0; // crouches before each jump
        puppet.ResetPose();
        puppet.Move("body", default, height: 1 + 0.014f * air + 0.08f * hop - 0.02f * grief.value);
        puppet.Move("head", new(head.x * 2, 5 * nod + 7 * grief.value - air - 3 * hop), head.x * 2.4f + nod * 2 + grief.value * 4);
        puppet.Move("face", new(head.x * 3.5f, head.y * 2.5f + nod + 2 * grief.value));
        puppet.Move("eyes", new(eyes.x * 4, eyes.y * 3 + 3 * grief.value));
        puppet.Move("brows", new(0, -4 * brows.value - 2 * grief.value));
        puppet.Move("mouth", default, height: 1 - 2 * grief.value); // upside down, the mouth looks sad
        puppet.Move("loose", default, (swing.value - head.x) * 9 + air * 1.5f - hop * 6);
        var closed = MathF.Max(FindBlink(), 0.5f * grief.value);
        puppet.Move("lids", default, height: closed < 0.2f ? 0 : closed); // lids that are almost open would look like scratches
        if (gesture != null) puppet.Do(gesture, gestureTime / gesture.seconds);
    }

    /// <summary>How far a blink closes the eyes, from 0 to 1.</summary>
    private float FindBlink() => untilBlink < 0 ? MathF.Sin(MathF.PI * float.Clamp(-untilBlink / BlinkTime, 0, 1)) : 0;
}

/// <summary>The directions of a figure's eyes and head. The head turns more slowly than the eyes.</summary>
internal sealed class GazeDirection
{
    private Spring eyesX = new(0), eyesY = new(0), headX = new(0), headY = new(0);
    private Vector2 interest;
    private float left = 3;

    /// <summary>The direction of the eyes, with coordinates from -1 to 1.</summary>
    public Vector2 eyes => new(eyesX.value, eyesY.value);
    public Vector2 head => new(headX.value, headY.value);

    public bool seemsStill => eyesX.seemsStill && eyesY.seemsStill && headX.seemsStill && headY.seemsStill;

    /// <param name="sight">The direction in which the figure should look; null for no particular direction.</param>
    /// <param name="isBusy">Whether the figure looks straight ahead, instead of around, while <paramref name="sight"/> is null.</param>
    public void Step(float seconds, Vector2? sight, bool isBusy)
    {
        left -= seconds;
        if (sight is { } seen)
        {
            interest = seen;
            left = 1;
        }
        else if (isBusy) interest = Vector2.zero;
        else if (left <= 0) Wander();
        eyesX.target = interest.x;
        eyesY.target = interest.y;
        headX.target = interest.x * 0.8f;
        headY.target = interest.y * 0.8f;
        eyesX.Step(seconds, 180, 1);
        eyesY.Step(seconds, 180, 1);
        headX.Step(seconds, 18, 0.9f);
        headY.Step(seconds, 18, 0.9f);
    }

    /// <summary>Chooses another direction. Most of the time the figure looks straight ahead.</summary>
    private void Wander()
    {
        var isAhead = interest != Vector2.zero;
        interest = isAhead ? Vector2.zero : new(GlobalRandom.Range(0, 2) == 0 ? -0.9f : 0.9f, GlobalRandom.Range(-0.5f, 0.3f));
        left = isAhead ? GlobalRandom.Range(2.5f, 6) : GlobalRandom.Range(1.2f, 2.6f);
    }
}
