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

/// <summary>Darkens the land while a player aims with a card, except around everything that the skill could hit.</summary>
internal sealed class AimingVeil(GameplayComponent root) : GroundImage(root.camera.view, Detail)
{
    /// <summary>The resolution of the veil relative to the screen. A low one is enough, because all edges in the veil are soft.</summary>
    private const float Detail = 0.25f;

    /// <summary>How far the veil reaches beyond the view, which may shake.</summary>
    private const float Margin = 60;

    private const float FadeTime = 0.2f;

    /// <summary>The colours of the veil: the grey one for skills that hit units, the dark one for all others.</summary>
    private static readonly Color dark = Color.Parse("#1c1430").WithAlpha(0.42f), grey = Color.Parse("#454545").WithAlpha(0.62f);

    /// <summary>The size of the bright spot around a unit and around a building, and how far the spot lies above the building's position.</summary>
    private const float UnitSize = 0.5f, PointSize = 1.4f, PointShift = 40;

    /// <summary>How many times each bright spot is erased from the veil. Once isn't enough, because the picture of the spot is translucent.</summary>
    private const int Strokes = 3;

    /// <summary>The radius of a spot of size 1 on the land.</summary>
    private const float SpotRange = 70;

    /// <summary>The maximum strength of the veil. It is lower on dark maps, which would otherwise become too dark.</summary>
    private readonly float most = MathF.Pow(GetBrightness(root.camera.ground.scenery.style.light), 2);

    private readonly Picture spot = root.pictures.Get("effect/sight");
    private readonly List<Quad> spots = [];
    private SkillAim? aim;
    private float strength;

    /// <param name="aim">The card with which the player aims; null to fade out the veil.</param>
    public void Show(SkillAim? aim, float elapsed)
    {
        this.aim = aim ?? this.aim;
        strength += float.Clamp((aim == null ? 0 : 1) - strength, -elapsed / FadeTime, elapsed / FadeTime);
        active = strength > 0;
        if (!active) return;
        place = root.camera.view.Inset(-Margin); // covers the whole view, even beyond the land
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
            if (candidate is not Player) Light(candidate); // players have no position
        if (aim is { isForOne: false, shownPlace: { } position }) Wipe(position, aim.range / SpotRange);
    }

    private void Light(IModifiable target)
    {
        var (position, size) = target is Unit unit ? (DisplayedUnitPosition.Find(unit, root.battle.clock.tickProgress).position, UnitSize)
            : (target.position + new Vector2(0, PointShift), PointSize);
        Wipe(position, size);
    }

    private void Wipe(Vector2 position, float size)
    {
        for (var i = 0; i < Strokes; i++) spots.Add(new() { picture = spot, position = position, scale = new(size, size), color = Color.white });
    }
}
