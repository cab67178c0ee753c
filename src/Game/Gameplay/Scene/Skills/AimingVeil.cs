using KX;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scene.Units;
using VL2.UI.Gameplay.Gameplay;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>While a player aims with a skill the land is a little darker, and those whom it could hit stand in the light.</summary>
internal sealed class AimingVeil(GameplayComponent root) : Veil(root.pictures)
{
    private const float Darkness = 0.42f, FadeTime = 0.2f;

    /// <summary>Of the light around a unit and around a building, which stands above its place.</summary>
    private const float UnitSize = 0.5f, PointSize = 1.4f, PointShift = 40;

    /// <summary>One wipes only the middle of a spot clean.</summary>
    private const int Strokes = 3;

    /// <summary>A spot of size 1 lights so much ground to each side.</summary>
    private const float SpotRange = 70;

    private SkillAim? aim;
    private float strength;

    protected override Color color => Color.Parse("#1c1430").WithAlpha(Darkness * strength);

    /// <param name="aim">None: the light comes back, and what was seen last with it.</param>
    public void Show(SkillAim? aim, float elapsed)
    {
        this.aim = aim ?? this.aim;
        strength += float.Clamp((aim == null ? 0 : 1) - strength, -elapsed / FadeTime, elapsed / FadeTime);
        active = strength > 0;
    }

    protected override void WipeSpots()
    {
        if (aim == null) return;
        foreach (var candidate in aim.candidates)
            if (candidate is not Player) Light(candidate); // players are nowhere
        if (aim is { needsTarget: false, place: { } place, element.filter: { } filter }) Wipe(place, 1, filter.startRange / SpotRange);
    }

    private void Light(IModifiable target)
    {
        var (place, size) = target is Unit unit ? (UnitPlace.Find(unit, root.battle.tickProgress).position, UnitSize)
            : (target.position + new Vector2(0, PointShift), PointSize);
        for (var i = 0; i < Strokes; i++) Wipe(place, 1, size);
    }
}
