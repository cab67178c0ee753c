using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using VL2.UI.Mobile.Hint;

namespace VL2.UI.Gameplay.HUD;

/// <summary>
/// The way to the menu of the match for a hand that has no keyboard, and the time that is left until sudden death or its end.
/// </summary>
internal sealed class MatchBoard : BoardComponent
{
    private readonly Battle battle;
    private readonly TextComponent timer = new() { role = TextRole.Button, textAlign = TextAlign.Center, valueFormat = ValueFormat.Seconds };
    private int shownTime = -1;

    public MatchBoard(HUDScreen hud)
    {
        battle = hud.gameplay.battle;
        layout = new LineLayout(false, 4);
        // The edition for big screens is played with keys and gamepads.
        if (Platform.Running is RuntimePlatform.Android or RuntimePlatform.IPhonePlayer)
            Add(CreateMenuButton(hud)).icon.Align(Align.Center, Align.Center);
        if (!battle.HasWinMode(ModType.TimeMod)) Add(timer.MinWidth(84).Align(Align.Center)); // else there is another clock
        showOnStart = Children.Count > 0;
    }

    /// <summary>Hands that often touch it by mistake can ask for a long press.</summary>
    private static ButtonComponent CreateMenuButton(HUDScreen hud)
    {
        var button = CreateButton(Key.Escape, "icon/pause", width: 72, Press);
        button.LongPress += hud.OnBackAction;
        return button;

        void Press()
        {
            if (!UsersManager.instance.settings.longPressOnSettingsButton) hud.OnBackAction();
            else if (!WindowSystem.IsOpen<HintScreen>()) WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass("Menu|HoldToOpen"));
        }
    }

    /// <summary>The clock rests while sudden death is announced.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var time = (int)MathF.Ceiling(battle.GetUITime());
        if (time < 0 || time == shownTime) return;
        shownTime = time;
        timer.SetValue(time);
        timer.color = battle.suddenDeathModule?.IsSuddenDeath() == true ? Theme.bad : null;
    }
}
