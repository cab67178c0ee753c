using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Managers;
using Input = VL2.Gameplay.Modules.Input;

namespace VL2.UI.Gameplay.HUD;

/// <summary>One skill of the hero, to be taken in hand. It tells what the skill costs, and whether it can be cast.</summary>
internal sealed partial class HeroSkillComponent : TipSourceComponent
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

    private Input.Module input => hud.gameplay.input!;

    private SkillItem skill => hud.gameplay.battle.skills.FindItemBySlotIndex(hud.actor, slot)!;

    private SkillDescriptionInfo card => skill.skillInfo!.skillDescription!;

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
        UpdateLook();
    }

    protected override TipWindow? ShowTip()
    {
        isTipShown = true;
        return WindowSystem.ShowTip<SkillTipWindowType>(this, onParametersPass: tip => tip.OnParametersPass(hud.actor, skill));
    }
}
