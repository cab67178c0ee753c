using KX;
using Stage.Scene;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// Shows the routes of skills that move over the map by themselves. Marks lie along each route, and a sign appears where a skill will soon come into
/// view. The marks and the sign are the effects that other skills show while a player aims.
/// </summary>
internal sealed class WanderingSkillRoutes(GameplayComponent root) : Node
{
    /// <summary>Seconds for which the sign is shown before the skill comes into view.</summary>
    private const float Warning = 4;

    /// <summary>The distance between two marks, and the speed at which a glow runs along the marks.</summary>
    private const float Pause = 64, LightSpeed = 420;

    /// <summary>How many seconds before the match the marks began, so that they are fully visible from the start.</summary>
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

    /// <summary>The distance along the route at which the route comes into view, or null.</summary>
    private float? FindEntry(SkillsSpline route)
    {
        var view = root.camera.view.Inset(Pause);
        for (var distance = 0f; distance <= route.length; distance += Pause / 2)
            if (view.Contains(route.GetPosition(distance))) return distance;
        return null;
    }

    private void Mark(AutoSkill skill, SkillVisualEffect mark)
    {
        var part = 0;
        foreach (var (_, route, _) in skill.legs)
            for (var distance = 0f; distance <= route.length; distance += Pause)
                shown.Show(new(skill.index, mark, part: part++), route.GetPosition(distance), 0, Color.white, distance / LightSpeed - LongAgo);
    }
}
