using KX;
using KX.Content;
using KX.Engine;
using Stage.Animation;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>A flag in the wind, attached to its pole at the node's position.</summary>
internal sealed class Flag : Sprite
{
    private const int PictureCount = 8;
    private const float PicturesPerSecond = 10;

    /// <summary>The length of the cloth on the pictures, from the pole to its free end.</summary>
    private const float Length = 54;

    private const float RisingTime = 0.7f;
    private const float PoleLength = 34;

    private readonly Picture[] pictures = new Picture[PictureCount];
    private readonly Vector2 top;
    private float time = GlobalRandom.Range(0f, 1f);
    private float rising = 1;

    /// <param name="pole">
    /// Where the flag meets its pole in the picture of the building. The flag reaches from there to <paramref name="end"/>.
    /// </param>
    public Flag(Pictures pictures, Vector2 pole, Vector2 end)
    {
        for (var i = 0; i < PictureCount; i++) this.pictures[i] = pictures.Get($"building/flag/{i + 1}");
        pivot = new(5 / 66f, 42 / 54f);
        position = top = pole;
        picture = this.pictures[0];
        var factor = (end.x - pole.x) / Length;
        scale = new(factor, MathF.Abs(factor));
    }

    /// <summary>Whether the flag is frozen stiff.</summary>
    public bool isStill { get; set; }

    /// <summary>Raises the flag on its pole.</summary>
    public void Raise() => rising = 0;

    protected override void Update(float elapsed)
    {
        if (!isStill) time += elapsed;
        rising = MathF.Min(1, rising + elapsed / RisingTime);
        position = top - new Vector2(0, PoleLength * scale.y * (1 - rising) * (1 - rising));
        picture = pictures[(int)(time * PicturesPerSecond) % PictureCount];
    }
}

/// <summary>Shows the owner's emblem on the roof, for players who can't tell the colours apart.</summary>
internal sealed class RoofEmblem : Sprite
{
    private readonly Pictures pictures;
    private readonly float width;

    /// <param name="from">The left end of the emblem, which reaches to <paramref name="to"/>.</param>
    public RoofEmblem(Pictures pictures, Vector2 from, Vector2 to)
    {
        (this.pictures, width) = (pictures, to.x - from.x);
        (position, active) = (Vector2.Lerp(from, to, 0.5f), false);
    }

    /// <param name="emblem">The owner's emblem; empty to show none.</param>
    public void Show(PictureId emblem)
    {
        active = !emblem.isEmpty;
        if (!active) return;
        picture = pictures.Get(emblem);
        scale = Vector2.one * (width / picture.size.x);
    }
}

/// <summary>Ghosts over the graves. The number of ghosts shows how many souls have gathered. Before the dead rise, all ghosts blink.</summary>
internal sealed class GraveyardProgressView : Node
{
    private readonly List<Sprite> indicators = [];
    private float progress, readyProgress;

    /// <param name="from">The left end of a ghost's foot, above its grave.</param>
    public void AddGhost(Picture picture, Vector2 from, Vector2 to)
        => indicators.Add(Add(new Sprite(picture)
        {
            position = Vector2.Lerp(from, to, 0.5f), pivot = new(0.5f, 0), scale = Vector2.one * ((to.x - from.x) / picture.size.x), alpha = 0,
        }));

    /// <param name="progress">How full the graveyard is, from 0 to 1.</param>
    /// <param name="readyProgress">The opacity of all ghosts while they blink; below 0 if they don't blink.</param>
    public void SetGraveProgress(float progress, float readyProgress) => (this.progress, this.readyProgress) = (progress, readyProgress);

    protected override void Update(float elapsed)
    {
        for (var i = 0; i < indicators.Count; i++)
        {
            var target = progress * indicators.Count >= i + 1 ? 1 : 0;
            indicators[i].alpha = readyProgress >= 0 ? readyProgress
                : indicators[i].alpha + float.Clamp(target - indicators[i].alpha, -elapsed, elapsed);
        }
    }
}

/// <summary>The scaffolding in front of a building during an upgrade.</summary>
internal sealed class Scaffolding : Sprite
{
    private readonly float fullSize;
    private Spring height;

    /// <param name="building">The area of the building's picture.</param>
    public Scaffolding(Pictures pictures, Rect building) : base(pictures.Get("building/scaffolding"))
    {
        position = new(building.center.x, building.y + 0.03f * building.height);
        pivot = new(0.5f, 0);
        active = false;
        fullSize = building.width * 0.92f / size.x;
    }

    public bool isNeeded
    {
        set
        {
            height.target = value ? 1 : 0;
            active |= value;
        }
    }

    protected override void Update(float elapsed)
    {
        height.Step(elapsed, 260, 0.5f);
        if (height is { target: 0, value: < 0.05f }) (active, height) = (false, default); // hides the scaffolding before it looks like a line
        scale = new(fullSize, fullSize * height.value);
    }
}

/// <summary>The ice around a building that a skill has frozen, and the pale colours of every inactive building.</summary>
internal sealed class InactiveOverlay : Sprite
{
    private static readonly Color cold = Color.Parse("#d3ebf8"), tired = Color.Parse("#c2bab6");

    private readonly Vector2 fullSize;
    private Spring growth;
    private float paleness;

    /// <param name="building">The area of the building's picture.</param>
    public InactiveOverlay(Pictures pictures, Rect building) : base(pictures.Get("building/ice"))
    {
        position = new(building.center.x, building.y - 0.02f * building.height);
        pivot = new(0.5f, 0);
        active = false;
        fullSize = new(building.width * 1.14f / size.x, building.height * 1.02f / size.y);
    }

    public bool isFrozen { get; private set; }

    /// <summary>The tint of the building.</summary>
    public Color tint { get; private set; } = Color.white;

    public void Step(float elapsed, bool isStopped, bool isFrozen)
    {
        this.isFrozen = isFrozen;
        paleness += ((isStopped ? 1 : 0) - paleness) * float.Min(1, elapsed * 6);
        tint = Color.Lerp(Color.white, isFrozen || growth.value > 0 ? cold : tired, paleness);
        growth.target = isFrozen ? 1 : 0;
        growth.Step(elapsed, 300, isFrozen ? 0.45f : 1);
        active = growth.value > 0.05f;
        scale = new(fullSize.x * (0.6f + 0.4f * growth.value), fullSize.y * growth.value);
    }
}
