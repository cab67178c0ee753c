using System.Runtime.InteropServices;
using KX;
using Stage.Drawing;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scene.Units;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>While a player aims with a skill the land is a little darker, and those whom it could hit stand in the light.</summary>
internal sealed class AimingVeil(GameplayComponent root) : GroundImage(root.camera.view, Detail)
{
    /// <summary>The part of the screen's pixels on which the veil is painted. It is soft, so a fraction serves.</summary>
    private const float Detail = 0.25f;

    /// <summary>How far the veil reaches beyond the view, which may shake.</summary>
    private const float Margin = 60;

    private const float FadeTime = 0.2f;

    /// <summary>
    /// Colours of the veil over everything but the buildings that the skill could hit, or the units. Grey takes the colours away from what lies
    /// below.
    /// </summary>
    private static readonly Color dark = Color.Parse("#1c1430").WithAlpha(0.42f), grey = Color.Parse("#454545").WithAlpha(0.62f);

    /// <summary>The size of the light around a unit and around a building, and how far above the building's place it lies.</summary>
    private const float UnitSize = 0.5f, PointSize = 1.4f, PointShift = 40;

    /// <summary>How often a spot is wiped: once cleans only its middle.</summary>
    private const int Strokes = 3;

    /// <summary>How much ground a spot of size 1 lights to each side.</summary>
    private const float SpotRange = 70;

    /// <summary>How strong the veil can be: a land that is dark already would be black below all of it.</summary>
    private readonly float most = MathF.Pow(GetBrightness(root.camera.ground.scenery.style.light), 2);

    private readonly Picture spot = root.pictures.Get("effect/sight");
    private readonly List<Quad> spots = [];
    private SkillAim? aim;
    private float strength;

    /// <param name="aim">The skill with which the player aims. Without one the light comes back, and what was seen last with it.</param>
    public void Show(SkillAim? aim, float elapsed)
    {
        this.aim = aim ?? this.aim;
        strength += float.Clamp((aim == null ? 0 : 1) - strength, -elapsed / FadeTime, elapsed / FadeTime);
        active = strength > 0;
        if (!active) return;
        place = root.camera.view.Inset(-Margin); // also what lies beyond the land
        Repaint();
    }

    protected override void Paint(Painter painter)
    {
        spots.Clear();
        WipeSpots();
        var color = aim?.element.filter is SkillUnitsFilter ? grey : dark;
        painter.Fill(place, color.WithAlpha(color.a * strength * most));
        painter.Erase(CollectionsMarshal.AsSpan(spots));
    }

    private static float GetBrightness(Color light) => (light.r + light.g + light.b) / 3;

    private void WipeSpots()
    {
        if (aim == null) return;
        foreach (var candidate in aim.candidates)
            if (candidate is not Player) Light(candidate); // players are nowhere
        if (aim is { isForOne: false, place: { } place }) Wipe(place, aim.range / SpotRange);
    }

    private void Light(IModifiable target)
    {
        var (place, size) = target is Unit unit ? (UnitPlace.Find(unit, root.battle.clock.tickProgress).position, UnitSize)
            : (target.position + new Vector2(0, PointShift), PointSize);
        Wipe(place, size);
    }

    private void Wipe(Vector2 place, float size)
    {
        for (var i = 0; i < Strokes; i++) spots.Add(new() { picture = spot, position = place, scale = new(size, size), color = Color.white });
    }
}
