using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Database.Skills;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>Draws the layers of visual effects. Each particle layer has one emitter, however often the layer is shown.</summary>
/// <param name="above">The node for the parts of effects that are in the air.</param>
internal sealed class EffectPainter(GameplayComponent root, Node above)
{
    /// <summary>The number of frames of an animated picture.</summary>
    private const int Steps = 8;

    /// <summary>The maximum number of particles of one emitter at the same time.</summary>
    private const int MaxParticles = 400;

    /// <summary>The height of circles on the ground relative to their width.</summary>
    private readonly float flatness = root.battle.parameters.world.aspectRatio;
    private readonly SpriteBatch ground = root.layers.flat.Add(new SpriteBatch());
    private readonly SpriteBatch air = above.Add(new SpriteBatch());
    private readonly EffectBudget budget = new(root.camera);

    /// <summary>The emitters, each with the scale of its largest particles.</summary>
    private readonly Dictionary<EffectSpray, (Emitter emitter, float largest)> emitters = [];

    public void Clear()
    {
        ground.Clear();
        air.Clear();
        budget.BeginFrame();
        foreach (var (layer, (emitter, largest)) in emitters)
            if (emitter.Count > 0 && !budget.TrySpend(root.pictures.Get(layer.picture), Vector2.one * largest, emitter.Count)) emitter.Clear();
    }

    public void Paint(SkillVisualEffect effect, in EffectMoment moment)
    {
        foreach (var layer in effect.layers)
            if (!budget.isSpent) Paint(layer, moment.For(layer));
    }

    private void Paint(EffectLayer layer, in EffectMoment moment)
    {
        var strength = moment.GetStrength(layer);
        if (!layer.sound.isEmpty && moment.Begins(layer) && root.perception.IsHeard(owner: null, moment.place))
            AudioManager.Play(layer.sound, player: null, moment.place);
        if (layer is EffectSpray spray) Emit(spray, moment, strength);
        else if (strength <= 0) return;
        else if (layer is EffectPicture picture) Paint(picture, moment, strength);
        else if (layer is EffectCircle circle) Paint(circle, moment, strength);
    }

    private void Paint(EffectPicture layer, in EffectMoment moment, float strength)
    {
        var age = moment.GetAge(layer);
        var picture = GetPicture(layer, age);
        var swing = MathF.Sin(age / layer.swayTime * MathF.Tau);
        var size = moment.size * (layer.size?.Evaluate(age) ?? 1);
        var rise = layer.rise?.Evaluate(age) ?? 0;
        var side = layer.followsWay && moment.isLeftward ? -1 : 1;
        Show(layer, moment, moment.place + layer.offset * moment.size, rise + swing * layer.bob, new()
        {
            picture = picture,
            scale = new(side * size, size),
            angle = side * (swing * layer.sway + age * layer.spin),
            color = FindColor(layer, moment).WithAlpha(layer.color.a * strength),
        });
    }

    private void Paint(EffectCircle layer, in EffectMoment moment, float strength)
    {
        var age = moment.GetAge(layer);
        var radius = layer.radius * moment.size * (layer.growth?.Evaluate(age) ?? 1);
        var quad = new Quad
        {
            picture = root.pictures.Get(layer.picture),
            scale = Vector2.one * (layer.size?.Evaluate(age) ?? 1),
            color = FindColor(layer, moment).WithAlpha(layer.color.a * strength),
        };
        for (var i = 0; i < layer.count && !budget.isSpent; i++)
        {
            var position = Geometry.ArrangeByEllipse(moment.place, i, layer.count, 360, radius, radius * flatness, layer.turn * age);
            Show(layer, moment, position + layer.offset, 0, quad);
        }
    }

    /// <param name="rise">The height of the picture above its position.</param>
    private void Show(EffectLayer layer, in EffectMoment moment, Vector2 position, float rise, in Quad quad)
    {
        if (!budget.TrySpend(quad.picture, quad.scale)) return;
        if (layer.height == EffectHeight.Standing) rise += quad.picture.size.y / 2 * quad.scale.y; // so that the picture stands on its lower edge
        var spriteBatch = layer.height switch { EffectHeight.Ground => ground, EffectHeight.Standing => root.layers.standing, _ => air };
        spriteBatch.Add(quad with { position = position + new Vector2(0, rise), depth = position.y, owner = moment.owner });
    }

    private void Emit(EffectSpray layer, in EffectMoment moment, float strength)
    {
        var due = layer.rate * strength * (moment.time - float.Max(0, moment.previousTime));
        var count = (int)due + (GlobalRandom.Range(0f, 1f) < due % 1 ? 1 : 0);
        if (moment.Begins(layer)) count += layer.burst;
        if (count <= 0) return;
        var emitter = GetEmitter(layer);
        emitter.startColor = FindColor(layer, moment);
        for (; count > 0 && emitter.Count < MaxParticles; count--)
            emitter.Emit(1, moment.place + layer.offset * moment.size + FindPlace(layer.radius * moment.size));
    }

    /// <summary>A random position within a circle on the ground, evenly distributed.</summary>
    private Vector2 FindPlace(float radius)
    {
        var (sin, cos) = MathF.SinCos(GlobalRandom.Range(0, MathF.Tau));
        return new Vector2(cos, sin * flatness) * (radius * MathF.Sqrt(GlobalRandom.Range(0f, 1f)));
    }

    private Emitter GetEmitter(EffectSpray layer)
    {
        if (emitters.TryGetValue(layer, out var known)) return known.emitter;
        var parent = layer.height == EffectHeight.Ground ? root.layers.flat : above;
        var emitter = parent.Add(new Emitter(layer.ToSpray(MaxParticles)));
        emitters[layer] = (emitter, layer.GetLargest());
        return emitter;
    }

    private Picture GetPicture(EffectPicture layer, float age)
        => root.pictures.Get(layer.picture, layer.moveTime > 0 ? new(moment: MathF.Floor(age / layer.moveTime % 1 * Steps) / Steps) : default);

    private static Color FindColor(EffectLayer layer, in EffectMoment moment)
        => layer.ownerColor > 0 ? layer.color * Color.Lerp(Color.white, moment.owner, layer.ownerColor) : layer.color;
}

/// <summary>Limits how much effects draw in a frame, because maps made by players can request any number of large pictures.</summary>
/// <param name="camera">The camera through which the effects are seen.</param>
internal sealed class EffectBudget(Camera camera)
{
    /// <summary>The limit for a frame, in pictures that fill the whole view.</summary>
    private const float Most = 20;

    /// <summary>The minimum cost of a picture, since even the smallest one takes some time.</summary>
    private const float MinCost = 0.0005f;

    private float left;

    public bool isSpent => left <= 0;

    public void BeginFrame() => left = Most;

    /// <returns>Whether any budget was left, so that the pictures can be drawn.</returns>
    public bool TrySpend(Picture picture, Vector2 scale, int count = 1)
    {
        if (isSpent) return false;
        var size = picture.size * scale;
        var share = MathF.Abs(size.x * size.y) / (camera.view.width * camera.view.height);
        left -= count * float.Clamp(share, MinCost, 1);
        return true;
    }
}
