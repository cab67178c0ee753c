using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>The panel with the portrait and the energy of the player's hero, and a card for each skill.</summary>
internal sealed class HeroSkillsComponent : WoodenPanelComponent
{
    private readonly HUDScreen hud;
    private readonly PlayerInput playerInput;
    private readonly Align edge;
    private readonly List<HeroSkillComponent> cards = [];
    private readonly Player player;
    private readonly Battle battle;

    /// <summary>Whether players buy bonuses in this match instead of using cards.</summary>
    private readonly bool hasNoCards;

    /// <summary>The id of the hint that says which order a skill is waiting for; 0 for none.</summary>
    private int hint;
    private LocalizationKey hintText;

    /// <param name="isAlone">
    /// Whether this is the only player at this machine. Otherwise the panel also has a button for the share of a garrison that the next order sends.
    /// </param>
    /// <param name="edge">The edge of the screen at which the panel is.</param>
    public HeroSkillsComponent(HUDScreen hud, PlayerInput playerInput, bool isAlone = true, Align edge = Align.End)
    {
        this.hud = hud;
        this.playerInput = acceptsOnly = playerInput;
        this.edge = edge;
        player = playerInput.player;
        battle = player.battle;
        hasNoCards = battle.setup.startParameters.manualMorale;
        layout = LineLayout.Row(4);
        if (player.heroInfo is not { } hero) return;
        Add(new HeroInfoComponent(player));
        if (!hasNoCards) AddSkills();
        if (isAlone) return;
        Add(new ArmyShareComponent(playerInput).Margin((4, 0, 0, 0)));
        Add(new CardTooltipsForOthers(this, cards));
    }

    /// <summary>Always true, so that presses never reach the map behind the panel, even if the panel ignores them.</summary>
    public override bool takesPointer => true;

    public override bool OnScrolled(PointerEvent at, Vector2 turns) => !acceptsPointer;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var waiting = battle.skills.FindEffects<PointsModificatorBase>().Find(effect => effect.owner == player && effect.isWaitingForOrder);
        var text = waiting == null ? default : FindHint(waiting);
        if (text == hintText) return;
        hintText = text;
        hint = text.IsNone() ? hud.hints.RemoveText(hint)
            : hud.hints.AddPersistentText(text, hint, about: hud.playerInputs.Count > 1 ? player : null);
    }

    protected override void DrawOver(Painter painter)
    {
        if (cards.Count > 0 && playerInput.skills.aim == null)
            HoldButtonPrompt.Draw(painter, playerInput, Hotkeys.skillActions[0], cards[0].position + new Vector2(8, -3),
                cards[^1].position + new Vector2(HeroSkillComponent.Width - 8, -3));
    }

    public void ShowParts() => active = hasNoCards || (Children.Count > 2 && SkillSlotState.AreAllowed(battle));

    private static LocalizationKey FindHint(PointsModificatorBase waiting)
    {
        if (waiting.needsFriendlyTarget) return "Skill|SendHome";
        return waiting.IsReplacingUnitsMoveWithSomethingElse() ? "Skill|PointNow" : "Skill|SendNow";
    }

    private void AddSkills()
    {
        Add(new HeroManaComponent(player));
        foreach (var skill in SkillSlotState.FindAll(player))
        {
            if (skill != null) AddSkill(skill);
            else if (!battle.setup.isLesson) Add(new EmptySlot()); // lessons hide empty slots, to stay simple
        }
    }

    private void AddSkill(SkillSlotState skill)
    {
        var button = Add(new HeroSkillComponent(playerInput, skill, edge));
        cards.Add(button);
        if (skill.slot != SkillsModule.TalentSlot || player.heroInfo?.talent == null) return;
        button.Add(new TalentGrowthComponent(hud, button, player).Align(Align.Stretch, Align.Stretch));
        button.Add(new TalentFormsComponent(player).Margin((8, -4, 0, 0)).Align(Align.Start, Align.Start));
    }

    /// <summary>A slot in which the hero has no card.</summary>
    private sealed class EmptySlot : WindowComponent
    {
        private readonly HollowSurface hollow = new(Theme.hollow, Theme.slotRadius);

        public EmptySlot() => this.Size(HeroSkillComponent.Width, HeroSkillComponent.Width).Align(Align.Start);

        protected override void Draw(Painter painter) => painter.Draw(hollow, rect, Color.white);
    }
}
