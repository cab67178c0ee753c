using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Matches;
using VL2.Profiles;

namespace VL2.Menu;

/// <summary>Begins a battle of the kind that the player has chosen last, and lets them choose another.</summary>
public sealed class MpRatingButtonsComponent : WindowComponent
{
    private const float CoinSize = 34;

    private readonly ButtonComponent modeButton = new();
    private readonly ImageComponent coin = new() { picture = "icon/coin" };
    private readonly MpRatingBattleButtonComponent goBattleButton = new();
    private readonly Action<BattleTypeSelection> goBattle;

    /// <param name="beside">Other ways into a battle.</param>
    public MpRatingButtonsComponent(Action<BattleTypeSelection> goBattle, params WindowObject[] beside)
    {
        this.goBattle = goBattle;
        layout = new LineLayout(true, Theme.smallGap);
        var row = Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
        var choice = row.Add(new Group().Grow());
        choice.Add(modeButton);
        choice.Add(coin.Size(CoinSize, CoinSize).Align(Stage.Windows.Align.End, Stage.Windows.Align.Start).Margin(-Theme.smallGap));
        modeButton.label.role = TextRole.Badge;
        modeButton.SetCallback(ChooseMode);
        foreach (var button in beside) row.Add(button.Grow());
        Add(goBattleButton);
        goBattleButton.SetCallback(() => goBattle(currentMode));
        this.Follow(Refresh, CallbackEventType.RegimesChanged, CallbackEventType.FeaturesChanged);
    }

    public BattleTypeSelection currentMode { get; private set; }

    public void ChooseMode() => WindowSystem.Show<SelectBattleRegimeScreen>(screen => screen.OnParametersPass(currentMode, SetMode));

    /// <summary>A kind that was chosen to be played at once begins.</summary>
    public void SetMode(BattleTypeSelection selection)
    {
        SelectedMode.Save(selection);
        Refresh();
        if (selection.openTargetWindow) goBattle(currentMode);
    }

    private void Refresh()
    {
        currentMode = SelectedMode.Read();
        var info = BattleModesManager.GetInfo(currentMode.clientId, currentMode.subClientId)!;
        modeButton.SetText(info.title);
        modeButton.SetIcon(info.GetIconResource(IconSize.Normal));
        goBattleButton.SetInfo(info.battleButtonKey);
        coin.active = BattleModesManager.FindOfTheDay(SocialUtils.player) is { } ofTheDay && ofTheDay != info;
    }
}
