using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Views.Creatures;

/// <summary>The animated body of the toad, which breathes, blinks, croaks and swallows.</summary>
internal sealed class ToadFigure : Node
{
    private const float Leanest = 0.55f, Fattest = 1.05f;
    private const float BreathTime = 3.4f, BlinkTime = 0.24f, SwallowTime = 0.45f, CroakTime = 1.3f;

    /// <summary>The positions of the mouth and the feet in the toad's pictures.</summary>
    private static readonly Vector2 mouthPlace = new(100, 98), feet = new(100, 138);

    private static readonly Color swollen = Color.Parse("#ffb39a");

    private readonly Sprite body, throat, openMouth, eyes, pupils, lids;
    private readonly float idleTime;
    private Spring girth = new(Leanest), height = new(1), glanceX, glanceY;
    private float time = GlobalRandom.Range(0, BreathTime), untilBlink = 2, untilIdle, swallowing = SwallowTime, croaking = CroakTime;

    /// <param name="idleTime">Seconds between two croaks, on average.</param>
    public ToadFigure(Pictures pictures, float idleTime)
    {
        this.idleTime = untilIdle = idleTime;
        body = Add(Part("body", feet));
        throat = Add(Part("throat", new(100, 98)));
        openMouth = Add(Part("mouth", new(100, 84)));
        eyes = Add(Part("eyes", new(100, 58)));
        pupils = Add(Part("pupils", new(100, 42)));
        lids = Add(Part("lids", new(100, 58)));
        Pose();

        Sprite Part(string name, Vector2 joint)
        {
            var picture = pictures.Get($"creature/toad/{name}");
            return new(picture) { pivot = new(joint.x / picture.size.x, 1 - joint.y / picture.size.y), position = ToPlace(joint) };
        }
    }

    /// <summary>How fat the toad is, from 0 to 1. Above 1 it is about to burst.</summary>
    public float fatness { set => girth.target = float.Lerp(Leanest, Fattest, value); }

    /// <summary>Raised when the toad croaks, to play a sound.</summary>
    public event Action? onCroak;

    public bool isOpen { get; set; }

    /// <summary>How near the toad is to bursting, from 0 to 1. It trembles more and more, and croaks more often.</summary>
    public float unease
    {
        get;
        set
        {
            if (field == 0 && value > 0) untilIdle = 0; // the first croak is the warning
            field = value;
        }
    }

    public bool isDizzy { get; set; }

    /// <summary>The position of the mouth relative to the toad's feet.</summary>
    public Vector2 mouth => ToPlace(mouthPlace) * scale;

    public void Swallow()
    {
        swallowing = 0;
        height.velocity += 2.2f;
    }

    /// <summary>Lets the toad burst, which makes it thin again.</summary>
    public void Burst()
    {
        girth = new(0.2f) { target = Leanest };
        height.velocity = 5;
    }

    /// <param name="delta">The vector from the toad to what it looks at.</param>
    public void LookAt(Vector2 delta) => (glanceX.target, glanceY.target) = (float.Clamp(delta.x / 200, -1, 1), float.Clamp(delta.y / 200, -1, 1));

    protected override void Update(float elapsed)
    {
        time += elapsed;
        swallowing += elapsed;
        croaking += elapsed;
        girth.Step(elapsed, 90, 0.35f);
        height.Step(elapsed, 260, 0.25f);
        glanceX.Step(elapsed, 90, 0.8f);
        glanceY.Step(elapsed, 90, 0.8f);
        untilBlink -= elapsed;
        if (untilBlink < -BlinkTime) untilBlink = GlobalRandom.Range(1.2f, 4.5f);
        untilIdle -= elapsed * (1 + 3 * unease);
        if (untilIdle <= 0 && unease < 1) Croak();
        Pose();
    }

    private void Croak()
    {
        untilIdle = idleTime * GlobalRandom.Range(0.7f, 1.3f);
        croaking = 0;
        onCroak?.Invoke();
    }

    private void Pose()
    {
        var breath = MathF.Sin(time / BreathTime * MathF.Tau);
        var tremble = 0.05f * unease * MathF.Sin(time * 55);
        var stretch = height.value + 0.02f * breath + tremble;
        scale = new Vector2(1 + (1 - stretch) * 0.6f, stretch) * (girth.value * GroundView.PictureScale);
        angle = isDizzy ? 5 * MathF.Sin(time * 6) : 0;
        body.color = eyes.color = Color.Lerp(Color.white, swollen, float.Clamp((girth.value - Fattest * 0.85f) * 6, 0, 1));
        var croak = croaking < CroakTime ? MathF.Pow(MathF.Sin(MathF.PI * croaking / CroakTime), 0.5f) * (1 + 0.08f * MathF.Sin(croaking * 30)) : 0;
        throat.active = croak > 0 && !isOpen;
        throat.scale = new(0.85f + 0.2f * croak, 0.45f + 0.8f * croak);
        openMouth.active = isOpen;
        var swallow = swallowing < SwallowTime ? MathF.Sin(MathF.PI * swallowing / SwallowTime) : 0;
        eyes.scale = lids.scale = new(1, 1 - 0.4f * swallow);
        pupils.position = ToPlace(new(100 + 5 * glanceX.value, 42 - 5 * glanceY.value));
        lids.active = untilBlink < 0 || swallow > 0.2f || isDizzy;
        pupils.active = !lids.active;
    }

    /// <summary>Converts a position in the pictures, where y points down, to one relative to the toad's feet.</summary>
    private static Vector2 ToPlace(Vector2 inPicture) => new(inPicture.x - feet.x, feet.y - inPicture.y);
}
