using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.EnergySkills;
using VL2.Database.Input;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scene.Units;
using VL2.Views;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>Shows where the selected card would be cast, and what it would hit.</summary>
internal sealed class AimingView : Node
{
    private const float CandidateScale = 0.3f, TargetScale = 0.4f;

    private static readonly Color candidateColor = Color.white.WithAlpha(0.6f), targetColor = Color.Parse("#ffeb04").WithAlpha(0.5f);

    private readonly GameplayComponent root;
    private readonly PlayerInput playerInput;

    /// <summary>Darkens the land; null with several players at this machine, since it would hide the land from the others.</summary>
    private readonly AimingVeil? veil;
    private readonly AimingRoad road;
    private readonly AimingRing ring;
    private readonly AimingEffects effects;

    /// <summary>Light at the feet of units.</summary>
    private readonly SpriteBatch auras;
    private readonly Picture aura;

    public AimingView(GameplayComponent root, PlayerInput playerInput)
    {
        (this.root, this.playerInput) = (root, playerInput);
        aura = root.pictures.Get("order/halo");
        if (root.playerInputs.Count == 1) veil = Add(new AimingVeil(root) { active = false });
        auras = root.layers.flat.Add(new SpriteBatch());
        effects = new(root, playerInput, above: this);
        root.layers.signs.Add(new SkillCursorIcon(root, playerInput));
        road = Add(new AimingRoad());
        ring = Add(new AimingRing(root.battle.parameters.world.aspectRatio) { active = false });
    }

    protected override void LateUpdate(float elapsed)
    {
        var aim = playerInput.skills.aim;
        veil?.Show(aim, elapsed);
        auras.Clear();
        effects.Update(aim);
        road.Show(aim?.path, elapsed);
        if (aim?.shownPlace is { } position) ring.Show(aim, position, elapsed);
        else ring.active = false;
        if (aim == null) return;
        foreach (var candidate in aim.candidates)
            if (candidate is Unit unit) Light(unit, CandidateScale, candidateColor);
        foreach (var target in aim.targets)
            if (target is Unit unit) Light(unit, TargetScale, targetColor);
    }

    private void Light(Unit unit, float size, Color color)
        => auras.Add(new()
        {
            picture = aura,
            position = DisplayedUnitPosition.Find(unit, root.battle.clock.tickProgress).position,
            scale = new(size, size),
            color = color,
        });
}

/// <summary>The visual effects of a skill while a player aims with it: one at the pointer, and one at each target.</summary>
/// <param name="above">The node for the parts of effects that are in the air.</param>
internal sealed class AimingEffects(GameplayComponent root, PlayerInput playerInput, Node above)
{
    private readonly ShownEffects shown = new(root, above, isSeenInFog: true);
    private readonly SkillSkins skillSkins = new(root.battle);

    public void Update(SkillAim? aim)
    {
        if (aim?.shownPlace is { } position && FindLooks(aim) is { } looks) Show(aim, position, looks);
        shown.Paint();
    }

    private void Show(SkillAim aim, Vector2 position, VisualEffectsInfo looks)
    {
        var source = FindSource();
        var (owner, range) = (aim.skill.owner.info.GetPalette()!.flagColor, aim.range);
        if (looks.mouseCursorEffect is { } cursor && looks.mouseCursorInputMask.HasFlag(source)) shown.Show(new(0, cursor), position, range, owner);
        if (looks.onHilightEveryObjectEffect is not { } mark || !looks.everyObjectHighlightInputMask.HasFlag(source)) return;
        foreach (var target in aim.targets)
            if (target is PointInfo point) shown.Show(new(0, mark, point.index), point.position, range, owner);
            else if (target is Unit unit)
                shown.Show(new(0, mark, unit: unit.id), DisplayedUnitPosition.Find(unit, root.battle.clock.tickProgress).position, range, owner);
    }

    private InputSource FindSource() => playerInput.device switch
    {
        InputDevice.Touch => InputSource.Touch,
        InputDevice.Gamepad => InputSource.Joystick,
        _ => InputSource.KeyboardAndMouse,
    };

    private VisualEffectsInfo? FindLooks(SkillAim aim)
    {
        foreach (var looks in skillSkins.Get(aim.skill).items[aim.index].visualEffects)
            if (root.battle.players.IsShownHere(looks.showEffectFor, aim.skill.owner)) return looks;
        return null;
    }
}

/// <summary>
/// The icon of the selected card next to the mouse, crossed out where the card would hit nothing. A finger would cover it, and a gamepad has no
/// pointer.
/// </summary>
internal sealed class SkillCursorIcon : Sprite
{
    private static readonly Vector2 offset = new(34, 36);

    private readonly GameplayComponent root;
    private readonly PlayerInput playerInput;
    private readonly Sprite cross;

    public SkillCursorIcon(GameplayComponent root, PlayerInput playerInput)
    {
        (this.root, this.playerInput) = (root, playerInput);
        cross = Add(new Sprite(root.pictures.Get("icon/close")) { color = Theme.tooExpensive });
    }

    protected override void LateUpdate(float elapsed)
    {
        var aim = playerInput.device is InputDevice.Mouse or InputDevice.Keyboard ? playerInput.skills.aim : null;
        alpha = aim == null ? 0 : 1;
        cross.active = aim?.wouldMiss == true;
        if (aim?.skill.skillInfo?.skillDescription is not { } skill) return;
        picture = root.pictures.Get(skill.iconResource);
        scale = new(0.7f, 0.7f);
        var half = picture.size * scale / 2;
        var pointer = aim.place is { } place ? root.camera.WorldToScreen(place) : Pointers.mouse;
        position = Vector2.Max(half, Vector2.Min(root.size - half, pointer + offset)); // always on the screen
    }
}
