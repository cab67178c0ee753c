using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scene.Units;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>Shows what the skill in somebody's hand would hit: where, and whom.</summary>
internal sealed class AimingView : Node
{
    private const float CandidateScale = 0.3f, TargetScale = 0.4f;

    private static readonly Color candidateColor = Color.white.WithAlpha(0.6f), targetColor = Color.Parse("#ffeb04").WithAlpha(0.5f);

    private readonly GameplayComponent root;
    private readonly PlayerInput person;

    /// <summary>Not where it would lie over what others do.</summary>
    private readonly AimingVeil? veil;
    private readonly AimingRoad road;
    private readonly AimingRing ring;
    private readonly AimingLooks looks;

    /// <summary>Light at the feet of units.</summary>
    private readonly Swarm auras;
    private readonly Picture aura;

    public AimingView(GameplayComponent root, PlayerInput person)
    {
        (this.root, this.person) = (root, person);
        aura = root.pictures.Get("order/halo");
        if (root.people.Count == 1) veil = Add(new AimingVeil(root) { active = false });
        auras = root.layers.flat.Add(new Swarm());
        looks = new(root, person, above: this);
        root.layers.signs.Add(new SkillCursorIcon(root, person));
        road = Add(new AimingRoad());
        ring = Add(new AimingRing(root.battle.parameters.world.aspectRatio) { active = false });
    }

    protected override void LateUpdate(float elapsed)
    {
        var aim = person.skills.aim;
        veil?.Show(aim, elapsed);
        auras.Clear();
        looks.Update(aim);
        road.Show(aim?.road, elapsed);
        if (aim?.place is { } place) ring.Show(aim, place, elapsed);
        else ring.active = false;
        if (aim == null) return;
        foreach (var candidate in aim.candidates)
            if (candidate is Unit unit) Light(unit, CandidateScale, candidateColor);
        foreach (var target in aim.targets)
            if (target is Unit unit) Light(unit, TargetScale, targetColor);
    }

    private void Light(Unit unit, float size, Color color)
        => auras.Add(new()
        {
            picture = aura,
            position = UnitPlace.Find(unit, root.battle.clock.tickProgress).position,
            scale = new(size, size),
            color = color,
        });
}
