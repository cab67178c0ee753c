using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules;

namespace VL2.Gameplay.HUD;

/// <summary>Explains a skill: what it does, what it costs, and how long it rests after a cast.</summary>
public sealed class SkillTipWindowType : TipWindow
{
    private const float TextWidth = 320;

    private Player owner = null!;
    private SkillItem skill = null!;
    private SkillDescriptionInfo card = null!;

    public void OnParametersPass(Player owner, SkillItem skill, SkillDescriptionInfo card) => (this.owner, this.skill, this.card) = (owner, skill, card);

    protected override void BuildLayout(Ui ui)
    {
        var description = ui.Text();
        description.SetValue(card.Describe(skill.skillData));
        var panel = ui.Panel(
            ui.Text(card.title, TextRole.Heading),
            description.MaxWidth(TextWidth).Align(Align.Start),
            CreateLine("icon/mana", "Skill|Costs", Mana.Write(owner, skill.GetSkillEnergy())),
            CreateLine("icon/clock", "Skill|Rests", MathF.Round(skill.cooldownAfterCast, 1)));
        if (skill.values.slotIndex == SkillsModule.TalentSlot)
            foreach (var form in TalentForm.FindAll(owner)) panel.Add(CreateLine(form));
        (panel.layout, panel.padding) = (new LineLayout(true, Theme.smallGap), (20, 12, 20, 18));
        ui.Root(panel);
    }

    private static Group CreateLine(TalentForm form)
        => CreateLine(form.isLocked ? "icon/lock" : form.progress < 1 ? "icon/skull" : "icon/check", "Skill|Form",
            Localization.Get(form.skill!.skillDescription!.title), form.kills, form.neededKills);

    private static Group CreateLine(PictureId icon, LocalizationKey text, params object[] values)
    {
        var line = new Group { layout = new LineLayout(false, Theme.smallGap) };
        line.Add(new ImageComponent { picture = icon }.Size(24, 24).Align(Align.Center));
        line.Add(new TextComponent { role = TextRole.Small }.Align(Align.Center)).SetText(text, values);
        return line;
    }
}
