using KX.Content;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database.EnergySkills;
using VL2.Gameplay;

namespace VL2.UI.Gameplay.HUD;

/// <summary>Explains a skill: what it does, what it costs, and how long it has to rest.</summary>
public sealed class SkillTipWindowType : TipWindow
{
    private const float TextWidth = 320;

    private Player owner = null!;
    private SkillItem skill = null!;

    public void OnParametersPass(Player owner, SkillItem skill) => (this.owner, this.skill) = (owner, skill);

    protected override void BuildLayout(Ui ui)
    {
        var card = skill.skillInfo!.skillDescription!;
        var panel = ui.Panel(
            ui.Text(card.title, TextRole.Heading),
            ui.Text(card.description).MaxWidth(TextWidth),
            ui.Row(Number("icon/mana", Mana.Write(owner, skill.GetSkillEnergy())), Number("icon/clock", $"{(float)skill.skillData.cooldown:0.#}")));
        panel.padding = (20, 10, 20, 16);
        ui.Root(panel);

        WindowObject Number(PictureId icon, string value)
        {
            var text = ui.Text(default, TextRole.Strong);
            text.SetValue(value);
            return ui.Row(ui.Image(icon).Size(26, 26), text);
        }
    }
}
