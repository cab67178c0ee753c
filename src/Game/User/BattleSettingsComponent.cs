/*
 * Builds three columns of controls for battles, each bound to one field of the settings by a
 * lambda that returns a reference, so that a control can both read and write the field. The
 * constructor keeps the controls that depend on another setting, and Lock enables or disables them
 * from the current values. Lock writes no setting itself, so disabling a control does not clear
 * the choice stored behind it.
 */
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers;

namespace VL2.User;

/// <summary>Settings for the display, colours and controls of battles.</summary>
internal sealed class BattleSettingsComponent : SettingsComponent
{
    private const float LockedAlpha = 0.75f;

    /// <summary>
    /// Only the parts whose state Lock changes are kept in fields; the other controls are created
    /// directly in the layout.
    /// </summary>
    private readonly VariantsComponent armyPercent;
    private readonly TextComponent armyPercentLabel;
    private readonly CheckboxComponent achromatopsia;
    private readonly CheckboxComponent upgradeArrows;
    private readonly CheckboxComponent tipSources;

    public BattleSettingsComponent(UiBuilder ui)
    {
        armyPercentLabel = ui.Text("Settings|ArmyPercent");
        armyPercent = Choice(Settings.GetArmyPercentList, s => ref s.armyPercentIndex);
        achromatopsia = Switch("Settings|Achromatopsia", s => ref s.colorblind.achromatopsia);
        upgradeArrows = Switch("Settings|UpgradeArrows", s => ref s.showUpgradeArrows);
        tipSources = Switch("Settings|TipSources", s => ref s.drawTipsVillagesParameterSource);
        Add(ui.Panel(Columns(
            ui.Column(
                ui.Text("Settings|Controls", TextRole.Heading),
                ui.Setting(armyPercentLabel, armyPercent),
                Switch("Settings|SaveArmyPercent", s => ref s.saveArmyPercentIndex),
                Switch("Settings|LongPress", s => ref s.longPressOnSettingsButton)),
            ui.Column(
                ui.Text("Settings|Colors", TextRole.Heading),
                Switch("Settings|OwnColor", s => ref s.useDefaultColorPalette),
                Switch("Settings|Colorblind", s => ref s.colorblind.enabled),
                achromatopsia,
                Switch("Settings|Territories", s => ref s.drawTerritories)),
            ui.Column(
                ui.Text("Settings|Shown", TextRole.Heading),
                Switch("Settings|VillageTips", s => ref s.drawTipsVillages),
                upgradeArrows,
                tipSources,
                Switch("Settings|SkillTips", s => ref s.drawTipsSkills),
                Switch("Settings|MoraleTips", s => ref s.drawTipsMorale),
                Switch("Settings|StatTips", s => ref s.drawTipsStat),
                Switch("Settings|Emotions", s => ref s.showEmotions)))));
    }

    protected override void Lock()
    {
        armyPercent.SetEnabledState(!settings.saveArmyPercentIndex);
        // The label and the chosen value fade together: with saveArmyPercentIndex on, both get an
        // alpha of 0.75; with it off, both must be set back to 1.
        armyPercent.text.alpha = armyPercentLabel.alpha = settings.saveArmyPercentIndex ? LockedAlpha : 1;
        achromatopsia.SetEnabledState(settings.colorblind.enabled);
        // Both options depend on the village tips, so they are enabled only while drawTipsVillages
        // is on.
        upgradeArrows.SetEnabledState(settings.drawTipsVillages);
        tipSources.SetEnabledState(settings.drawTipsVillages);
    }
}
