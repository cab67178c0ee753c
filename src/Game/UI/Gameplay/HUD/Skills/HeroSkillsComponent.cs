using Stage.Texts;
using Stage.Windows.Layout;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;

namespace VL2.UI.Gameplay.HUD;

/// <summary>The energy of the player's hero, and a button for each skill that it pays for.</summary>
internal sealed class HeroSkillsComponent : BoardComponent
{
    private readonly HUDScreen hud;
    private readonly Battle battle;
    private readonly HeroSkillComponent[] buttons;

    /// <summary>The line that says what a skill waits for, or 0.</summary>
    private int hint;

    public HeroSkillsComponent(HUDScreen hud)
    {
        (this.hud, battle) = (hud, hud.gameplay.battle);
        layout = new LineLayout(false, 4);
        Add(new HeroManaComponent(hud.actor));
        var slots = hud.actor.heroInfo?.skills ?? [];
        buttons = [.. Enumerable.Range(0, slots.Length).Where(slot => slots[slot] != null).Select(slot => Add(new HeroSkillComponent(hud, slot)))];
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isWaiting = battle.skills.FindEffects<PointsModificatorBase>().Exists(effect => effect.owner == hud.actor && effect.isWaitingForOrder);
        if (isWaiting == hint > 0) return;
        hint = isWaiting ? hud.hints.AddPersistentText(Localization.Get("Skill|SendNow")) : hud.hints.RemoveText(hint);
    }

    /// <summary>In some matches nobody casts skills, or players buy bonuses instead.</summary>
    public void ShowParts() => active = buttons.Length > 0 && !battle.setup.startParameters.manualMorale
        && (!battle.ContainsFlag(BattleFlags.NoSkills) || battle.ContainsFlag(BattleFlags.ShowMySkills));
}
