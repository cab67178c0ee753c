using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules;

namespace VL2.Gameplay.Scene.Grass;

/// <summary>Tall grass: it sways, rustles where units pass, lies flat where they have trodden on it, and burns down to black ground.</summary>
public sealed class GrassView : Node
{
    /// <summary>The number of pictures for each kind of tuft, from bent to the left to bent to the right.</summary>
    private const int Bends = 7;

    /// <summary>The distance from the centre of a tuft's picture down to its foot.</summary>
    private const float Foot = 26;

    /// <summary>The number of different heights from trodden to upright grass.</summary>
    private const int Sizes = 6;

    /// <summary>The wind force that presses the grass down to one side.</summary>
    private const float StrongWind = 160;

    private static readonly Color charred = Color.Parse("#3a2d26");

    private readonly GameplayComponent root;
    private readonly GrassTuft[] tufts;
    private readonly Picture[] stalks;
    private readonly Picture shade, trodden, burnt;
    private readonly SpriteBatch ground;
    private readonly GrassFlames fire;
    private float time;

    /// <summary>How far the wind of the match bends the grass to the right.</summary>
    private float breeze;

    public GrassView(GameplayComponent root)
    {
        this.root = root;
        var style = root.camera.ground.scenery.style;
        ground = root.layers.flat.Add(new SpriteBatch());
        shade = Get("shade");
        trodden = Get("trodden");
        burnt = Get("burnt");
        stalks = [.. from kind in Enumerable.Range(1, GrassTuft.Kinds)
                     from bend in Enumerable.Range(0, Bends)
                     select Get($"{kind}", (float)bend / (Bends - 1))];
        var random = new System.Random(1);
        var grassLayout = root.battle.grassModule.layout;
        tufts = [.. grassLayout.tufts.Select((position, i) => GrassTuft.Grow(position, grassLayout.neighbours[i].Length, random, style.light))];
        fire = new(root, Array.ConvertAll(tufts, tuft => tuft.place));

        Picture Get(string name, float moment = 0) => root.pictures.Get($"nature/tall-grass/{name}", new(moment: moment, color: style.tallGrass));
    }

    protected override void LateUpdate(float elapsed)
    {
        if (root.battle.status == Battle.Status.Paused) elapsed = 0; // the grass and its fire stand still during a pause
        time += elapsed;
        var wind = root.battle.environment.wind;
        breeze += ((wind.isBlowing ? wind.values.force.x / StrongWind : 0) - breeze) * float.Min(1, elapsed * 2);
        ground.Clear();
        var state = root.battle.currentState.grass;
        for (var i = 0; i < tufts.Length; i++)
        {
            ShowGround(tufts[i], state[i]);
            ShowStalks(tufts[i], state[i]);
        }
        fire.Show(elapsed);
    }

    private void ShowGround(in GrassTuft tuft, in GrassModule.Item item)
    {
        var height = GetHeight(item);
        if (item.isBurning || item.isBurnedOut) AddPicture(burnt, tuft, 1 - height);
        else if (height < 1) AddPicture(trodden, tuft, 1 - height);
        if (height > 0) AddPicture(shade, tuft, height);
    }

    private void AddPicture(Picture picture, in GrassTuft tuft, float alpha)
        => ground.Add(new() { picture = picture, position = tuft.place, scale = Vector2.one, color = tuft.color.WithAlpha(alpha) });

    private void ShowStalks(in GrassTuft tuft, in GrassModule.Item item)
    {
        var alpha = item.isBurnedOut ? item.alpha : float.Min(1, item.health * 8);
        if (alpha <= 0) return;
        var size = tuft.size * (0.4f + 0.6f * MathF.Ceiling(GetHeight(item) * Sizes) / Sizes);
        var bend = (int)(tuft.GetBend(time, breeze, item.windTimer) * (Bends - 1) + 0.5f);
        var color = item.isBurning || item.isBurnedOut ? Color.Lerp(charred, tuft.color, MathF.Ceiling(item.health * 4) / 4) : tuft.color;
        root.layers.standing.Add(new()
        {
            picture = stalks[tuft.kind * Bends + (tuft.isMirrored ? Bends - 1 - bend : bend)],
            position = tuft.place + new Vector2(0, Foot * size),
            scale = new(tuft.isMirrored ? -size : size, size),
            color = color.WithAlpha(alpha),
            depth = tuft.place.y,
        });
    }

    /// <summary>
    /// The displayed height of a tuft, from 0 to 1. It is the square of the real height, so that even the first units leave a visible path.
    /// </summary>
    private static float GetHeight(in GrassModule.Item item) => item.health * item.health;
}

/// <summary>The look of one untouched tuft of grass.</summary>
/// <param name="phase">The phase of the swaying, which differs between tufts.</param>
internal readonly record struct GrassTuft(Vector2 place, float size, int kind, bool isMirrored, float phase, Color color)
{
    public const int Kinds = 3;

    /// <param name="neighbours">The number of tufts next to this one. At the edge of a meadow there are fewer, and the grass is lower.</param>
    public static GrassTuft Grow(Vector2 position, int neighbours, System.Random random, Color light)
    {
        var shift = new Vector2(random.Next(-14, 15), random.Next(-7, 8));
        var shade = 1 - 0.06f * random.Next(3);
        return new(position + shift, 0.7f + 0.05f * int.Min(neighbours, 6), random.Next(Kinds), random.Next(2) == 0,
            random.NextSingle() * MathF.Tau, new Color(shade, shade, shade) * light);
    }

    /// <summary>How far the tuft is bent, from 0 on the left to 1 on the right. Gusts move over the grass like waves.</summary>
    /// <param name="breeze">How far the wind of the match presses the tuft to the right.</param>
    /// <param name="rustling">How strongly the tuft rustles because of passing units.</param>
    public float GetBend(float time, float breeze, float rustling)
    {
        var gust = MathF.Sin(time * 1.5f - place.x * 0.008f + place.y * 0.004f);
        var flutter = MathF.Sin(time * 3.1f + phase);
        var rustle = MathF.Sin(time * 12 + phase) * float.Min(1, rustling);
        return float.Clamp(0.52f + breeze + 0.25f * gust + 0.08f * flutter + 0.35f * rustle, 0, 1);
    }
}
