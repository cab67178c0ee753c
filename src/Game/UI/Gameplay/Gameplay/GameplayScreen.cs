/*
 * Keeps the pictures and setup of one match and starts its battle and HUD when the screen begins
 * to show. OnParametersPass must come before the layout is built, since BuildLayout hands both
 * fields to the component. OnInit then looks that component up for the later steps.
 */
using Stage.Drawing;
using Stage.Windows;
using VL2.Gameplay;
using VL2.UI.Gameplay.HUD;

namespace VL2.UI.Gameplay.Gameplay;

/// <summary>Holds one match from its loading to its end.</summary>
public sealed partial class GameplayScreen : GameplayContainer
{
    private Pictures pictures = null!;
    private BattleSetup setup = null!;

    public GameplayComponent gameplay { get; private set; } = null!;

    public void OnParametersPass(Pictures pictures, BattleSetup setup) => (this.pictures, this.setup) = (pictures, setup);

    public override void OnInit()
    {
        base.OnInit();
        gameplay = Get<GameplayComponent>()!;
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        gameplay.battle.StartAt(gameplay.battle.GetTimeToMatchStart(useTimeout: false));
        WindowSystem.Show<HUDScreen>(hud => hud.OnParametersPass(gameplay));
    }

    /// <summary>Begins the same match anew.</summary>
    public void Restart()
    {
        Close();
        // Only the map is asked for again from its header; the rest of the setup is carried over.
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(pictures, setup with { map = setup.mapHeader.mapData!()! }));
    }

    /// <summary>Leaves the match, however it stands.</summary>
    public void QuitToMenu() => Close();

    private void Close()
    {
        gameplay.hud?.Hide();
        Hide();
    }
}
