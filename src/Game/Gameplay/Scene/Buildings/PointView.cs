using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene;

/// <summary>The animated picture of a building. It shows, for example, whether the building is working, burning or frozen.</summary>
public sealed class PointView : Node
{
    private const float HammerTime = 0.42f;

    private readonly BuildingEffects effects;
    private readonly Vector2 ground;
    private readonly Sprite body;
    private readonly PointFire fire;
    private readonly GraveyardProgressView graves;
    private readonly Scaffolding scaffolding;
    private readonly InactiveOverlay inactiveOverlay;
    private readonly Hearth? hearth;
    private readonly Flame? beacon;
    private readonly Flag? flag;
    private readonly RoofEmblem? roofEmblem;
    private readonly List<Vector2> chimneys = [];
    private BuildingSway buildingSway = new();
    private float nextSmoke = GlobalRandom.Range(0f, 1f);
    private float nextBlow;
    private float nextSnore;

    /// <param name="ground">The position of the building in the world.</param>
    /// <param name="cover">The colour of the snow or other cover on the roof, or null.</param>
    public PointView(Pictures pictures, PictureId picture, BuildingEffects effects, Vector2 ground, Color? cover = null)
    {
        (this.effects, this.ground) = (effects, ground);
        body = Add(GroundView.CreateSprite(pictures.Get(picture, new(isStill: true, cover: cover)), Vector2.zero));
        graves = body.Add(new GraveyardProgressView());
        foreach (var mark in body.picture!.marks)
        {
            var (from, to) = (ToPlace(mark.from), ToPlace(mark.to));
            if (mark.name == "flag") flag = body.Add(new Flag(pictures, from, to));
            if (mark.name == "emblem")
            {
                roofEmblem = body.Add(new RoofEmblem(pictures, from, to));
                roof = Vector2.Lerp(from, to, 0.5f);
            }
            if (mark.name == "smoke") chimneys.Add(Vector2.Lerp(from, to, 0.5f));
            if (mark.name == "ghost") graves.AddGhost(pictures.Get("effect/ghost"), from, to);
            if (mark.name == "flame") beacon = body.Add(new Flame(pictures, Vector2.Lerp(from, to, 0.5f), to.x - from.x));
            if (mark.name == "fire") hearth = body.Add(new Hearth(pictures, from, to));
        }
        scaffolding = body.Add(new Scaffolding(pictures, body.rect));
        inactiveOverlay = body.Add(new InactiveOverlay(pictures, body.rect));
        fire = body.Add(new PointFire(pictures, body.rect));
    }

    /// <summary>The colour of the roof and the flag.</summary>
    public Color owner
    {
        set
        {
            body.owner = value;
            if (flag != null) flag.owner = value;
        }
    }

    /// <summary>The owner's emblem on the roof; empty for players who can tell the colours apart.</summary>
    public PictureId emblem { set => roofEmblem?.Show(value); }

    /// <summary>Whether the building is working: smoke rises, the hearth glows, and a beacon burns.</summary>
    public bool isBusy { get; set; }

    public bool isUpgrading { get; set; }

    /// <summary>Whether a skill is delaying the builders.</summary>
    public bool areBuildersWaiting { get; set; }

    /// <summary>Whether a skill has disabled the building. The building then snores, unless it is frozen.</summary>
    public bool isStopped { get; set; }

    public bool isFrozen { get; set; }

    /// <summary>The position of the emblem relative to the building, in map units; null if the building has no place for an emblem.</summary>
    public Vector2? roof { get => field * GroundView.PictureScale; private init; }

    /// <summary>The height of the roof above the building's position, in map units.</summary>
    public float top => body.rect.yMax * GroundView.PictureScale;

    public void Spawn(bool isCaptured)
    {
        buildingSway.Rise();
        ApplySway();
        if (isCaptured) flag?.Raise();
    }

    public void Despawn() => buildingSway.Sink();

    /// <param name="percent">The remaining part of the garrison; 1 puts out the fire.</param>
    public void PlayFire(float percent) => fire.Play(percent);

    /// <inheritdoc cref="GraveyardProgressView.SetGraveProgress"/>
    public void SetGraveProgress(float progress, float readyProgress) => graves.SetGraveProgress(progress, readyProgress);

    public void OnAttack() => buildingSway.Push(GlobalRandom.Range(-0.8f, 0.8f), GlobalRandom.Range(-26f, 26f));

    /// <param name="toRight">Whether the tower shoots to the right. It recoils to the left then.</param>
    public void OnTowerAttack(bool toRight) => buildingSway.Push(-1.6f, toRight ? 55 : -55);

    public void OnSelect() => buildingSway.Push(2.6f, 0);

    protected override void Update(float elapsed)
    {
        buildingSway.Step(elapsed);
        ApplySway();
        scaffolding.isNeeded = isUpgrading;
        ShowInactive(elapsed);
        if (hearth != null) hearth.isLit = isBusy;
        if (beacon != null) beacon.isBurning = isBusy;
        if (fire.isBurning && IsDue(ref nextSmoke, elapsed, 0.14f)) effects.Smoke(ToWorld(FindPlace()), isBurning: true);
        else if (isBusy && chimneys.Count > 0 && IsDue(ref nextSmoke, elapsed, 0.55f))
            effects.Smoke(ToWorld(chimneys[GlobalRandom.Range(0, chimneys.Count)]), isBurning: false);
        if (isUpgrading && !areBuildersWaiting && IsDue(ref nextBlow, elapsed, HammerTime)) Hammer();
    }

    private void ApplySway() => (scale, angle) = (buildingSway.scale, buildingSway.angle);

    private void ShowInactive(float elapsed)
    {
        if (inactiveOverlay.isFrozen && !isFrozen) effects.Thaw(ground);
        inactiveOverlay.Step(elapsed, isStopped, isFrozen);
        body.color = inactiveOverlay.tint;
        if (flag != null) flag.isStill = isFrozen;
        if (isStopped && !isFrozen && IsDue(ref nextSnore, elapsed, 0.8f)) effects.Snore(ToWorld(new(0.2f * body.size.x, 0.75f * body.size.y)));
    }

    private void Hammer()
    {
        buildingSway.Push(-0.5f, GlobalRandom.Range(-8f, 8f));
        effects.Hammer(ToWorld(FindPlace()));
    }

    /// <summary>A random position on the front of the building.</summary>
    private Vector2 FindPlace() => new(GlobalRandom.Range(-0.35f, 0.35f) * body.size.x, GlobalRandom.Range(0.1f, 0.6f) * body.size.y);

    private static bool IsDue(ref float timer, float elapsed, float pause)
    {
        timer -= elapsed;
        if (timer > 0) return false;
        timer += pause * GlobalRandom.Range(0.7f, 1.3f);
        return true;
    }

    /// <summary>Converts a position in the picture, where y points down, to a position relative to the building.</summary>
    private Vector2 ToPlace(Vector2 inPicture) => new(body.rect.x + inPicture.x, body.rect.yMax - inPicture.y);

    private Vector2 ToWorld(Vector2 position) => ground + position * GroundView.PictureScale;
}
