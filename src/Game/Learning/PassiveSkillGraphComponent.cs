using Stage.Input;
using Stage.Windows;

namespace VL2.Learning;

/// <summary>Draws the skills of a tree and the links between them.</summary>
public sealed class PassiveSkillGraphComponent : GraphComponent<PassiveSkillNode, PassiveSkillGraphItemComponent>
{
    /// <summary>The panel that describes the selected skill.</summary>
    public PassiveSkillInfoComponent? info { get; set; }

    /// <summary>Describes a skill as soon as it is selected with keys or a gamepad.</summary>
    public override void OnPartSelected(WindowObject part)
    {
        base.OnPartSelected(part);
        if (LastInputDevice.isSelecting && part is PassiveSkillGraphItemComponent item) info?.Show(item);
    }

    protected override void Prepare(PassiveSkillGraphItemComponent item) => item.SetCallback(() => info?.Press(item));
}
