using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.UI.Popups;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The panel with the clock of the match, the goal, and the wind on maps that have any. On a touch screen it also has buttons for the menu and for
/// selecting several buildings.
/// </summary>
internal sealed class MatchStatusPanel : WoodenPanelComponent
{
    private const float GoalWidth = 56, Gap = 4;

    private readonly Battle battle;
    private readonly TextComponent timer = new() { role = TextRole.Button, textAlign = TextAlign.Center, valueFormat = ValueFormat.Seconds };
    private readonly ButtonComponent menu, goal;

    /// <summary>Everything except for the menu button.</summary>
    private readonly Group others = new() { layout = LineLayout.Row(Gap) };
    private readonly MultiSelectButtonComponent? multiSelect;
    private readonly SuddenDeathButtonComponent lateRule;
    private readonly PlayerCountComponent? fighters;
    private readonly PlayerCountComponent spectators;
    private int shownTime = -1;

    public MatchStatusPanel(HUDScreen hud)
    {
        battle = hud.gameplay.battle;
        layout = LineLayout.Row(Gap);
        menu = Add(CreateMenuButton(hud));
        Add(others);
        if (hud.playerInput != null) multiSelect = others.Add(new MultiSelectButtonComponent(hud.playerInput.touch));
        others.Add(timer.MinWidth(84).Align(Align.Center));
        goal = others.Add(CreateButton(BattleGoal.Of(battle).rules.GetIconResource(IconSize.Normal), GoalWidth, () => hud.goal.Toggle()));
        goal.meaning = "Sign|Goal";
        lateRule = others.Add(Place(new SuddenDeathButtonComponent(hud) { active = false }, GoalWidth));
        if (battle.mapHeader.isForMany)
        {
            fighters = others.Add(
                new PlayerCountComponent("icon/helmet", "Sign|Fighters", () => battle.players.alivePlayers.Count()).Align(Align.Center));
        }
        spectators = others.Add(new PlayerCountComponent("icon/eye", "Sign|Spectators", () => hud.gameplay.spectators).Align(Align.Center));
        if (battle.map.environment.wind.isEnabled)
            others.Add(new WinIndicator(battle.environment.wind).Size(WinIndicator.Size, WinIndicator.Size).Align(Align.Center));
        ShowParts();
    }

    /// <summary>The seconds that a special rule counts down for the first player at this machine; null while there is no such countdown.</summary>
    private float? ownTime => battle.players.firstLocalPlayer?.customRules.sight.GetClock();

    /// <summary>Shows the buttons for the current input device. Does nothing while a finger touches the screen.</summary>
    /// <param name="hasClock">Whether to show anything besides the menu button.</param>
    public void ShowParts(bool hasClock = true)
    {
        if (Pointers.touches.Count > 0) return;
        var isTouched = LastInputDevice.current == InputDevice.Touch;
        menu.active = (isTouched || Platform.Running is RuntimePlatform.Android or RuntimePlatform.IPhonePlayer)
            && !battle.tutorials.values.hidden.HasFlag(InterfaceParts.Menu);
        if (multiSelect != null) multiSelect.active = isTouched && !battle.ContainsFlag(BattleFlags.NoMultiselectButton);
        timer.active = !battle.HasWinMode(ModType.TimeMod) || ownTime != null; // a timed match has another clock
        others.active = hasClock;
        active = hasClock || menu.active;
    }

    /// <summary>Creates the menu button. It can be set to react only to a long press, for players who often touch it by mistake.</summary>
    private static ButtonComponent CreateMenuButton(HUDScreen hud)
    {
        var button = CreateButton("icon/pause", width: 72, Press);
        button.icon.Align(Align.Center, Align.Center);
        var ofGamepad = hud.keepsMapVisible ? PadButton.None : PadButton.Start;
        button.Add(new KeyPrompt(Key.Escape, ofGamepad).Margin((0, -10, -12, 0)).Align(Align.End, Align.Start));
        button.meaning = "Keys|Menu";
        button.LongPress += hud.OnBackAction;
        return button;

        void Press()
        {
            if (!UsersManager.instance.settings.longPressOnSettingsButton) hud.OnBackAction();
            else if (!WindowSystem.IsOpen<HintScreen>()) WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass("Menu|HoldToOpen"));
        }
    }

    /// <summary>Updates the panel. Its clock stops while sudden death is announced.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!others.active) return;
        fighters?.Follow();
        spectators.Follow();
        lateRule.Follow();
        goal.active = !lateRule.active; // lateRule replaces this button, so that the panel keeps its width and the cards beside it don't move
        var time = (int)MathF.Ceiling(ownTime ?? battle.time.GetUITime());
        if (time < 0 || time == shownTime) return;
        shownTime = time;
        timer.SetValue(time);
        timer.color = battle.suddenDeathModule?.IsSuddenDeath() == true ? Theme.tooExpensive : null;
    }
}

/// <summary>Shows that a special rule applies because the match has lasted too long. Pressing the button explains the rule and the goal.</summary>
public sealed class SuddenDeathButtonComponent : ButtonComponent
{
    private const float HintTime = 6;

    private readonly HUDScreen hud;

    public SuddenDeathButtonComponent(HUDScreen hud)
    {
        (this.hud, skipsNavigation) = (hud, true);
        SetCallback(() => hud.goal.Toggle());
    }

    private CustomRulesInfo? rules => hud.gameplay.battle.suddenDeathModule is { areRulesInForce: true } module ? module.rules : null;

    /// <summary>
    /// Shows the button while the special rules of sudden death apply. Must be called in each frame. When the button appears, a hint explains the
    /// rules, because the player may have missed the announcement.
    /// </summary>
    public void Follow()
    {
        if (active == (rules != null)) return;
        active = rules != null;
        if (rules == null) return;
        SetIcon(rules.GetIconResource(IconSize.Normal));
        motion.Hop();
        hud.hints.AddText(rules.Describe(), HintTime);
    }
}

/// <summary>An icon with a number of people, such as the spectators of the match. It is hidden while the number is 0.</summary>
internal sealed class PlayerCountComponent : WindowComponent
{
    private const float Side = 28;

    private readonly Func<int> find;
    private readonly TextComponent count = new() { role = TextRole.Button };

    public PlayerCountComponent(PictureId picture, LocalizationKey meaning, Func<int> find)
    {
        this.find = find;
        this.meaning = meaning;
        layout = LineLayout.Row(3);
        Add(new ImageComponent { picture = picture }.Size(Side, Side).Align(Align.Center));
        Add(count.Align(Align.Center));
        Follow();
    }

    public override bool takesPointer => true;

    /// <summary>Updates the number. Must be called even while the component is hidden, so that it can appear again.</summary>
    public void Follow()
    {
        var people = find();
        active = people > 0;
        if (active) count.SetValue(people);
    }
}
