using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>Wherever a skill has been cast its icon appears for a moment, in the colour of whoever has cast it.</summary>
internal sealed class CastSigns(GameplayComponent root)
{
    private const float Duration = 2.6f, LeastHeight = 150;

    private static readonly Curve size = new(new(0, 0.2f), new(0.18f, 1.15f), new(0.3f, 0.95f));
    private static readonly Curve alpha = new(new(2.2f, 1), new(Duration, 0));

    private readonly Swarm swarm = root.layers.above.Add(new Swarm());
    private readonly Picture badge = root.pictures.Get("effect/skill/badge");

    /// <summary>The latest casts come first.</summary>
    public void Update()
    {
        swarm.Clear();
        var now = root.battle.GetBattleTime() + root.battle.timeSinceTick;
        foreach (var used in root.battle.skills.GetHistory())
        {
            var age = now - root.battle.GetTickTime(used.tick);
            if (age > Duration) return;
            Show(root.battle.skills.GetItem(used.item), used.position, age);
        }
    }

    private void Show(SkillItem skill, Vector2 place, float age)
    {
        if (skill.skillInfo?.skillDescription is not { } description || !root.IsFor(skill.skillData.sfxPlayersFilter, skill.owner) || !root.IsVisible(place)) return;
        var quad = new Quad
        {
            picture = badge,
            position = place + new Vector2(0, FindHeight(skill.skillData)),
            scale = Vector2.one * (size.Evaluate(age) / root.camera.zoom), // as large as the signs of the interface
            color = Color.white.WithAlpha(alpha.Evaluate(age)),
            owner = skill.owner.info.GetPalette()!.flagColor,
        };
        swarm.Add(quad);
        var middle = new Vector2(0, badge.size.y / 2 - badge.size.x / 2) * quad.scale.y;
        swarm.Add(quad with { picture = root.pictures.Get(description.iconResource), position = quad.position + middle, scale = quad.scale * 0.85f });
    }

    /// <summary>Over what the skill itself shows there.</summary>
    private static float FindHeight(SkillData skill)
    {
        var highest = LeastHeight;
        foreach (var element in skill.items)
            foreach (var effect in element.modificators)
                foreach (var looks in effect.visualEffects) highest = float.Max(highest, looks.rangeEffect?.signHeight ?? 0);
        return highest;
    }
}
