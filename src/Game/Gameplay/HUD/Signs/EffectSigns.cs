using KX;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>The signs of all skills that lie on buildings, side by side around each.</summary>
internal sealed class EffectSigns(GameplayComponent root)
{
    private readonly Dictionary<(int skill, int point), EffectSign> signs = [];

    /// <summary>Has to be called anew in each frame, as long as the skill lies on the building.</summary>
    public void Show(SkillElement skill, PointInfo point)
    {
        if (skill.skillItem.skillInfo is not { skillDescription.iconResource.isEmpty: false } card || !root.perception.IsVisible(point.position))
            return;
        var key = (skill.values.uniqueId, point.index);
        if (!signs.TryGetValue(key, out var sign)) signs[key] = sign = root.layers.signs.Add(new EffectSign(root, skill.skillItem, card, point));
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

/// <summary>
/// The sign of one skill beside a building, in the colour of whoever has cast it. Its ring tells how much time is left, and under a resting mouse it
/// says which skill it is.
/// </summary>
internal sealed class EffectSign : HUDItem, ILandSign
{
    private const int Corners = 32;
    private const float Radius = 16.75f, Width = 4;

    private readonly Ribbon timeLeft;
    private readonly SkillItem skill;
    private readonly SlotSkillInfo card;
    private readonly Color owner;

    public EffectSign(GameplayComponent root, SkillItem skill, SlotSkillInfo card, PointInfo point)
    {
        (this.skill, this.card, this.point) = (skill, card, point);
        owner = skill.owner.info.GetPalette()!.flagColor;
        Add(new Sprite(root.pictures.Get("sign/lasting")));
        Add(new Sprite(root.pictures.Get(card.skillDescription!.iconResource)) { scale = new(0.55f, 0.55f) });
        timeLeft = Add(new Ribbon());
        InitHUD(root.points[point.index], root.camera, root.battle.parameters.effects.layout.startPosition);
        scale = new(0.75f, 0.75f);
    }

    public PointInfo point { get; }

    /// <summary>The sign goes with the first frame in which nobody asks for it.</summary>
    public bool isWanted { get; set; }

    public Rect? explainedPlace => new Rect(position.x, position.y, 0, 0).Inset(-(Radius + Width) * scale.x);

    public TipWindow? Explain(WindowObject source)
        => Tips.Show<SkillTipWindowType>(source, onParametersPass: tip
            => tip.OnParametersPass(skill.owner, skill, card, skill.owner.customRules.FindArtifact(card)));

    /// <param name="part">What is left of the time, from 1 to 0. The ring opens clockwise from the top.</param>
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
