using Stage.Input;
using Stage.Windows;

namespace VL2.Learning;

/// <summary>Draws the skills of a tree and the links between them.</summary>
public sealed class PassiveSkillGraphComponent : GraphComponent<PassiveSkillNode, PassiveSkillGraphItemComponent>
{
    /// <summary>Tells of the skill that the player looks at.</summary>
    public PassiveSkillInfoComponent? info { get; set; }

    /// <summary>Keys and gamepads show at once what they come to.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (LastDevice.isSelecting && part is PassiveSkillGraphItemComponent item) info?.Show(item);
    }

    protected override void Prepare(PassiveSkillGraphItemComponent item) => item.SetCallback(() => info?.Press(item));
}
