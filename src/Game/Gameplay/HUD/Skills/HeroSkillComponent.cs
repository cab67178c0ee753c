using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>One skill of the hero, to be taken in hand. It tells what the skill costs, and whether it can be cast.</summary>
internal sealed partial class HeroSkillComponent : TipSourceComponent, IDraggable
{
    public const float Width = 60;
    private const float Height = 68;

    private readonly Player player;
    private readonly SkillHand hand;
    private readonly ShownSkill skill;
    private readonly Align edge;
    private bool isReady;

    /// <param name="edge">Of the screen, at which it lies: in the hand it comes forward from there.</param>
    public HeroSkillComponent(PlayerInput controls, ShownSkill skill, Align edge)
    {
        (player, hand, this.skill, this.edge) = (controls.player, controls.skills, skill, edge);
        this.Size(Width, Height);
        Add(countdown);
        Add(cost);
        Add(new KeyPrompt(controls, Hotkeys.skillActions[skill.slot]).Margin((0, -12, -10, 0)).Align(Align.End, Align.Start));
    }

    public int slot => skill.slot;

    public override string description => $"button \"{Localization.Get(skill.card.title)}\"{(isReady ? "" : " disabled")}";

    /// <summary>The mouse says so.</summary>
    public bool isDraggable => isReady;

    /// <summary>Whoever looks at the land hears that a skill has become ready.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var wasReady = isReady;
        isReady = skill.isReady;
        if (isReady && !wasReady)
        {
            AudioManager.Play(player.race.audioSkillReady, player);
            motion.Hop();
        }
        UpdateLook();
    }

    protected override TipWindow? ShowTip()
    {
        isTipShown = true;
        return skill.ShowTip(this);
    }
}
