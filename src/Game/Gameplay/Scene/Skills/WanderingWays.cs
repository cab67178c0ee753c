using KX;
using Stage.Scene;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// Where skills of the map will wander, so that nobody is surprised: marks lie along their ways, a light runs over these in the direction of the
/// wanderer, and something grows where the next one will come from. Both looks are what its record shows to those who aim.
/// </summary>
internal sealed class WanderingWays(GameplayComponent root) : Node
{
    /// <summary>Seconds for which one sees a sign of a wanderer before it comes into view.</summary>
    private const float Warning = 4;

    /// <summary>The way from mark to mark, and how fast the light runs.</summary>
    private const float Pause = 64, LightSpeed = 420;

    /// <summary>Seconds since the marks have begun: they have always been there.</summary>
    private const float LongAgo = 1000;

    private readonly ShownEffects shown = new(root, root.layers.above);

    protected override void LateUpdate(float elapsed)
    {
        var skills = root.battle.environment.autoSkills;
        foreach (var skill in skills.skills)
            if (skills.GetValues(skill) is { isActive: true } && skill.skill?.items[0].visualEffects is [var looks, ..])
            {
                if (looks.onHilightEveryObjectEffect is { } mark) Mark(skill, mark);
                if (looks.mouseCursorEffect is { } sign && FindEntry(skill.legs[0].way) is { } entry && skills.GetTimeUntil(skill, entry) < Warning)
                    shown.Show(new(skill.index, sign), skill.legs[0].way.GetPosition(entry), skill.range, Color.white);
            }
        shown.Paint();
    }

    /// <summary>Where the way comes into view, if it does.</summary>
    private float? FindEntry(SkillsSpline way)
    {
        var view = root.camera.view.Inset(Pause);
        for (var distance = 0f; distance <= way.length; distance += Pause / 2)
            if (view.Contains(way.GetPosition(distance))) return distance;
        return null;
    }

    private void Mark(AutoSkill skill, SkillVisualEffect mark)
    {
        var part = 0;
        foreach (var (_, way, _) in skill.legs)
            for (var distance = 0f; distance <= way.length; distance += Pause)
                shown.Show(new(skill.index, mark, part: part++), way.GetPosition(distance), 0, Color.white, distance / LightSpeed - LongAgo);
    }
}
