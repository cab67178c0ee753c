using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Managers;
using VL2.Managers.Input;
using Input = VL2.Gameplay.Modules.Input;

namespace VL2.UI.Gameplay.HUD;

/// <summary>One skill of the hero, to be taken in hand. It tells what the skill costs, and whether it can be cast.</summary>
internal sealed partial class HeroSkillComponent : TipSourceComponent, IDraggable
{
    private const float Width = 60, Height = 60;

    private readonly HUDScreen hud;
    private readonly int slot;
    private bool isReady;

    public HeroSkillComponent(HUDScreen hud, int slot)
    {
        (this.hud, this.slot) = (hud, slot);
        this.Size(Width, Height);
        Add(countdown);
        Add(cost);
        Add(new KeyPrompt(input.config, Input.Module.skillActions[slot]).Margin((0, -12, -10, 0)).Align(Align.End, Align.Start));
    }

    public override string description => $"button \"{Localization.Get(card.title)}\"{(isReady ? "" : " disabled")}";

    /// <summary>The mouse says so.</summary>
    public bool isDraggable => isReady;

    private Input.Module input => hud.gameplay.input!;

    private SkillItem skill => hud.gameplay.battle.skills.FindItemBySlotIndex(hud.actor, slot)!;

    /// <summary>The player's own, where that which has taken its place has none.</summary>
    private SkillDescriptionInfo card => (skill.skillInfo ?? hud.actor.heroInfo!.skills![slot]!).skillDescription!;

    /// <summary>Whoever looks at the land hears that a skill has become ready.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var wasReady = isReady;
        isReady = Input.Module.FindObstacle(skill) == null;
        if (isReady && !wasReady)
        {
            AudioManager.Play(hud.actor.race.audioSkillReady, hud.actor);
            motion.Hop();
        }
        else if (wasReady && skill.cooldown > 0) motion.Release(); // it has been cast
        UpdateLook();
    }

    protected override TipWindow? ShowTip()
    {
        isTipShown = true;
        return WindowSystem.ShowTip<SkillTipWindowType>(this, onParametersPass: tip => tip.OnParametersPass(hud.actor, skill, card));
    }
}
