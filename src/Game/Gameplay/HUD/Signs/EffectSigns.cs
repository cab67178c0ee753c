using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>The signs of all skills that lie on buildings, side by side around each.</summary>
internal sealed class EffectSigns(GameplayComponent root)
{
    private readonly Dictionary<(int skill, int point), EffectSign> signs = [];

    /// <summary>To be asked for anew in each frame.</summary>
    public void Show(SkillElement skill, PointInfo point)
    {
        if (skill.skillItem.skillInfo?.skillDescription is not { iconResource.isEmpty: false } card || !root.perception.IsVisible(point.position))
            return;
        var (key, owner) = ((skill.values.uniqueId, point.index), skill.owner.info.GetPalette()!.flagColor);
        if (!signs.TryGetValue(key, out var sign)) signs[key] = sign = root.layers.signs.Add(new EffectSign(root, card.iconResource, owner, point));
        sign.isWanted = true;
        sign.ShowTimeLeft(skill.timeLeft);
    }

    public void Update(float elapsed)
    {
        if (signs.Count == 0) return;
        foreach (var (key, sign) in signs)
        {
            if (sign.isWanted) sign.isWanted = false;
            else if (signs.Remove(key)) sign.Destroy();
        }
        foreach (var neighbours in signs.Values.GroupBy(sign => sign.point)) Arrange([.. neighbours], elapsed);
    }

    private void Arrange(EffectSign[] neighbours, float elapsed)
    {
        var (layout, previous) = (root.battle.parameters.effects.layout, 0);
        for (var i = 0; i < neighbours.Length; i++)
        {
            var place = Geometry.ArrangeByEllipse(layout.childAlignment, i, ref previous, neighbours.Length, layout.radiusX, layout.radiusY,
                layout.bothSided, layout.bothSidedSorted, layout.startAngle, layout.maxAnglePerElement, layout.angle);
            neighbours[i].offset = Vector2.Lerp(neighbours[i].offset, place, float.Min(1, layout.speed * elapsed));
        }
    }
}
