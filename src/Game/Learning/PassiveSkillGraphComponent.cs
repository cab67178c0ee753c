using Stage.Input;
using Stage.Windows;

namespace VL2.Learning;

/// <summary>Draws the skills of a tree and the links between them.</summary>
public sealed class PassiveSkillGraphComponent : GraphComponent<PassiveSkillNode, PassiveSkillGraphItemComponent>
{
    /// <summary>The part that tells of the skill at which the player looks.</summary>
    public PassiveSkillInfoComponent? info { get; set; }

    /// <summary>Shows at once to which skill keys and gamepads come.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (LastDevice.isSelecting && part is PassiveSkillGraphItemComponent item) info?.Show(item);
    }

    protected override void Prepare(PassiveSkillGraphItemComponent item) => item.SetCallback(() => info?.Press(item));
}
