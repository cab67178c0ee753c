using KX;
using Stage.Animation;
using Stage.Windows;
using VL2.Database.Skills;

namespace VL2.Gameplay.HUD;

/// <summary>Animates the number of units at a building: it hops after a sudden change, and some skills make it flash.</summary>
internal sealed class UnitCountAnimation
{
    private const float HoldTime = 0.4f, FadeTime = 0.6f;

    private Spring growth = new(1);
    private UnitCountFlash? flash;
    private bool isWanted;
    private Color flare;

    /// <summary>Seconds since the last flash.</summary>
    private float age = float.PositiveInfinity;

    public float size => growth.value;

    public Color color => Color.Lerp(flare, Theme.chalk, float.Clamp((age - HoldTime) / FadeTime, 0, 1));

    public void Hop() => growth.velocity = 4;

    /// <summary>
    /// Animates the number for a skill that affects the building. Must be called in each frame while the skill lasts. If there are several such
    /// skills, only the first call in a frame counts.
    /// </summary>
    public void Follow(UnitCountFlash flash)
    {
        if (isWanted) return;
        isWanted = true;
        if (this.flash != flash || (flash.every > 0 && age >= flash.every)) Flare(flash.begin);
        this.flash = flash;
    }

    public void Step(float elapsed)
    {
        if (!isWanted && flash != null)
        {
            Flare(flash.end);
            flash = null;
        }
        isWanted = false;
        age += elapsed;
        growth.target = flash?.size ?? 1;
        growth.Step(elapsed, 500, 0.35f);
    }

    private void Flare(Color color)
    {
        if (color != Color.white) (flare, age) = (color, 0);
    }
}
