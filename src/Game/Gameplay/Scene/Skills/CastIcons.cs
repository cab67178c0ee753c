using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.SkillHistory;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>Shows the icon of a skill where it was cast. Away from buildings the icon stays until the skill ends.</summary>
internal sealed class CastIcons(GameplayComponent root)
{
    /// <summary>
    /// An icon away from buildings is shown for at least <see cref="MinTime"/>. The remaining time of a skill is shown only if the skill lasts for at
    /// least <see cref="LongTime"/>. Both are in seconds.
    /// </summary>
    private const float MinTime = 1.8f, LongTime = 4;

    private const float MinHeight = 150;

    /// <summary>The offset of an icon from its building, chosen so that the icon hides neither the flag nor the number nor the door.</summary>
    private static readonly Vector2 besideRoof = new(-92, 74);

    private readonly Dictionary<(int item, int tick), CastIcon> signs = [];

    public void Update(float elapsed)
    {
        foreach (var used in root.battle.skills.history.all)
        {
            var skill = root.battle.skills.GetItem(used.item);
            var age = root.battle.clock.GetTimeSince(used.tick);
            var part = FindRunning(skill, used.tick);
            if ((part == null && age >= MinTime) || !IsKnown(skill, used.position)) continue;
            if (FindPoint(used.position) == null) Show(used, skill, age, part);
            else if (age < CastIcon.CallTime) Show(used, skill, age, null); // EffectIcons shows most lasting skills at buildings
        }
        foreach (var (key, sign) in signs)
        {
            sign.Step(elapsed);
            if (!sign.isFinished) continue;
            signs.Remove(key);
            sign.Destroy();
        }
    }

    private bool IsKnown(SkillItem skill, Vector2 position)
        => skill.skillInfo?.skillDescription is { iconResource.isEmpty: false } && root.perception.IsNoticed(skill, position);

    private void Show(in UsedSkill used, SkillItem skill, float age, SkillElement? part)
    {
        if (!signs.TryGetValue((used.item, used.tick), out var sign))
            signs[(used.item, used.tick)] = sign = root.layers.signs.Add(Create(skill, used.position));
        sign.Show(age, part == null ? null : FindRest(part));
    }

    /// <summary>
    /// The remaining part of a skill's duration, from 1 to 0; null if the duration is short, or if the skill isn't ended by time alone.
    /// </summary>
    private static float? FindRest(SkillElement part)
        => part.maxDuration is >= LongTime and < float.PositiveInfinity ? part.timeLeft : null;

    private CastIcon Create(SkillItem skill, Vector2 position)
        => new(root, skill, position, shift: FindPoint(position) != null ? besideRoof : new(0, FindHeight(skill)));

    private PointInfo? FindPoint(Vector2 position)
    {
        foreach (var point in root.points)
            if (point.info.position == position) return point.info;
        return null;
    }

    private static SkillElement? FindRunning(SkillItem skill, int tick)
    {
        foreach (var part in skill.elements)
            if (part.values.creationTick == tick && part is { values.isComplete: false, element.isSpendsEnergy: true }) return part;
        return null;
    }

    /// <summary>The height of the icon, above the visual effects of the skill.</summary>
    private static float FindHeight(SkillItem skill)
    {
        var highest = MinHeight;
        foreach (var element in skill.skillData.items)
            foreach (var effect in element.modificators)
                foreach (var looks in effect.visualEffects) highest = float.Max(highest, (looks.rangeEffect ?? looks.movingEffect)?.signHeight ?? 0);
        return highest;
    }
}
