using KX;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>The icons beside buildings for the lasting effects of skills.</summary>
internal sealed class EffectIcons(GameplayComponent root)
{
    private readonly Dictionary<(int skill, int point), EffectIcon> signs = [];

    /// <summary>Shows the icon of a skill. Must be called in each frame while the skill affects the building.</summary>
    public void Show(SkillElement skill, PointInfo point)
    {
        if (skill.skillItem.skillInfo is not { skillDescription.iconResource.isEmpty: false } card || !root.perception.IsVisible(point.position))
            return;
        var key = (skill.values.uniqueId, point.index);
        if (!signs.TryGetValue(key, out var sign)) signs[key] = sign = root.layers.signs.Add(new EffectIcon(root, skill.skillItem, card, point));
        sign.isNeeded = true;
        sign.ShowTimeLeft(skill.timeLeft);
    }

    public void Update(float elapsed)
    {
        if (signs.Count == 0) return;
        foreach (var (key, sign) in signs)
        {
            if (sign.isNeeded) sign.isNeeded = false;
            else if (signs.Remove(key)) sign.Destroy();
        }
        foreach (var neighbours in signs.Values.GroupBy(sign => sign.point)) Arrange([.. neighbours], elapsed);
    }

    private void Arrange(EffectIcon[] neighbours, float elapsed)
    {
        var (building, positions) = (root.points[neighbours[0].point.index], FindPlaces(neighbours.Length));
        var size = FindSize(building, positions.Length);
        MoveApart(positions, building.hud, size / root.camera.zoom);
        var step = float.Min(1, root.battle.parameters.effects.layout.speed * elapsed);
        for (var i = 0; i < positions.Length; i++)
        {
            neighbours[i].diameter = size;
            neighbours[i].offset = Vector2.Lerp(neighbours[i].offset, positions[i], step);
        }
    }

    private Vector2[] FindPlaces(int count)
    {
        var (layout, previous, positions) = (root.battle.parameters.effects.layout, 0, new Vector2[count]);
        for (var i = 0; i < count; i++)
            positions[i] = Geometry.ArrangeByEllipse(layout.childAlignment, i, ref previous, count, layout.radiusX, layout.radiusY,
                layout.bothSided, layout.bothSidedSorted, layout.startAngle, layout.maxAnglePerElement, layout.angle);
        return positions;
    }

    /// <summary>
    /// The diameter of the icons on the screen. They can be smaller if there isn't enough room for all of them beside the building.
    /// </summary>
    private float FindSize(Point building, int count)
        => float.Clamp(building.visual.view.top * root.camera.zoom / count,
            EffectIcon.Diameter * float.Min(WindowSystem.usualScale, 1), EffectIcon.Diameter);

    /// <summary>Moves icons up that would hide the number of the building, or each other.</summary>
    /// <param name="positions">The positions from top to bottom, relative to the building.</param>
    /// <param name="size">The height of an icon on the map.</param>
    private void MoveApart(Vector2[] positions, GameplayHUDComponent number, float size)
    {
        var least = number.offset.y - (number.place.y - number.position.y) / root.camera.zoom + size / 2;
        for (var i = positions.Length - 1; i >= 0; i--)
        {
            positions[i] = new(positions[i].x, float.Max(positions[i].y, least));
            least = positions[i].y + size;
        }
    }
}

/// <summary>
/// The icon of one skill beside a building. The ring around it shows the remaining time, in the colour of the player who has cast the skill.
/// </summary>
internal sealed class EffectIcon : HUDItem, IMapIcon
{
    private const int Corners = 32;
    private const float Radius = 16.75f, Width = 4;

    /// <summary>The diameter of an icon where there is enough room.</summary>
    public const float Diameter = 31;

    private readonly Ribbon timeLeft;
    private readonly SkillItem skill;
    private readonly SlotSkillInfo card;
    private readonly Color owner;

    public EffectIcon(GameplayComponent root, SkillItem skill, SlotSkillInfo card, PointInfo point)
    {
        (this.skill, this.card, this.point) = (skill, card, point);
        owner = skill.owner.info.GetPalette()!.flagColor;
        Add(new Sprite(root.pictures.Get("sign/lasting")));
        Add(new Sprite(root.pictures.Get(card.skillDescription!.iconResource)) { scale = new(0.55f, 0.55f) });
        timeLeft = Add(new Ribbon());
        InitHUD(root.points[point.index], root.camera, root.battle.parameters.effects.layout.startPosition);
        diameter = Diameter;
    }

    public PointInfo point { get; }

    /// <summary>The diameter of the icon on the screen.</summary>
    public float diameter
    {
        get => 2 * (Radius + Width) * scale.x;
        set => scale = Vector2.one * (value / (2 * (Radius + Width)));
    }

    /// <summary>Must be set in each frame while the icon is needed. Otherwise the icon disappears.</summary>
    public bool isNeeded { get; set; }

    public Rect? explainedPlace => new Rect(position.x, position.y, 0, 0).Inset(-diameter / 2);

    public TipWindow? Explain(WindowObject source)
        => Tips.Show<SkillTipWindowType>(source, onParametersPass: tip
            => tip.OnParametersPass(skill.owner, skill, card, skill.owner.customRules.FindArtifact(card)));

    /// <param name="part">The remaining share of the time, from 1 to 0. The ring opens clockwise from the top.</param>
    public void ShowTimeLeft(float part)
    {
        timeLeft.Clear();
        for (var i = 0; i <= Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (1 - part * i / Corners));
            timeLeft.Add(new(sin * Radius, -cos * Radius), Width, owner);
        }
    }
}
